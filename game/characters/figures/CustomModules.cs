namespace Tarnwick.Characters;

public readonly record struct LoadCustomModuleArgs(string SaveKey) : IModuleArgs<LoadCustomModuleCallback>;
public readonly record struct LoadCustomModuleCallback(bool Success, string Data) : IModuleCallback;

/// <summary>Reads one of the player's stored values.</summary>
public sealed class LoadCustomModule : BaseModule<LoadCustomModuleArgs, LoadCustomModuleCallback>
{
    public override async Task<LoadCustomModuleCallback> Execute(LoadCustomModuleArgs iArgs) =>
        new(true, await VellApi.GetCustomData(iArgs.SaveKey) ?? "");
}

public readonly record struct SaveCustomModuleArgs(string SaveKey, string SaveData) : IModuleArgs<SaveCustomModuleCallback>;
public readonly record struct SaveCustomModuleCallback(bool Success) : IModuleCallback;

/// <summary>Stores a value for the player.</summary>
public sealed class SaveCustomModule : BaseModule<SaveCustomModuleArgs, SaveCustomModuleCallback>
{
    public override async Task<SaveCustomModuleCallback> Execute(SaveCustomModuleArgs iArgs) =>
        new((await VellApi.SetCustomData(iArgs.SaveKey, iArgs.SaveData)).Success);
}
