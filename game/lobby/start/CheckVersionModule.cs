namespace Tarnwick.Lobby;

public readonly record struct CheckVersionModuleArgs(string CurrentVersion, bool Sync) : IModuleArgs<CheckVersionModuleCallback>;
public readonly record struct CheckVersionModuleCallback(
    bool Success, bool Correct, bool VersionIsEmpty, string ServerUrl, bool BundleVersionIsCorrect, bool IsNewer = false) : IModuleCallback;

/// <summary>Compares the versions of the program and its bundle with those that the backend wants. They must be equal as texts.</summary>
public sealed class CheckVersionModule : BaseModule<CheckVersionModuleArgs, CheckVersionModuleCallback>
{
    public override async Task<CheckVersionModuleCallback> Execute(CheckVersionModuleArgs iArgs)
    {
        if (await GameData(iArgs.Sync) is not { } wanted) return new(false, false, VersionIsEmpty: true, "", false);
        var process = GameProcess.Current;
        // A new phone has the bundle that came with the program.
        var bundle = process.The<Preferences>().Get("AssetBundleVersion", $"{process.The<Device>().AppVersion}.1");
        var isBundleRight = wanted.BundleVersion == bundle;
        // Players in a match aren't asked to update.
        var isRight = isBundleRight && (wanted.Version == iArgs.CurrentVersion || wanted.PlayerIsInGame);
        var isNewer = !isRight && Version.TryParse(wanted.Version, out var theirs) && Version.TryParse(iArgs.CurrentVersion, out var own) && own > theirs;
        return new(isRight, isRight, string.IsNullOrEmpty(wanted.Version), wanted.VersionUrl ?? "", isBundleRight, isNewer);
    }

    static async Task<GameDataInfo?> GameData(bool sync)
    {
        if (!sync) return (await VellApi.GetGameData()).GameDataInfo;
        var fresh = await VellApi.SyncGameData();
        return fresh.Success ? fresh.GameData : null;
    }
}
