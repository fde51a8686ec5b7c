namespace Tarnwick.Framework;

public readonly record struct AdditiveLoadSceneModuleArgs(string SceneName, SceneLoadMode Mode, float DelaySingleMode)
    : IModuleArgs<AdditiveLoadSceneModuleCallback>;
public readonly record struct AdditiveLoadSceneModuleCallback(bool Success) : IModuleCallback;

/// <summary>Loads a scene, to which new objects belong from then on.</summary>
public sealed class AdditiveLoadSceneModule : BaseModule<AdditiveLoadSceneModuleArgs, AdditiveLoadSceneModuleCallback>
{
    public override async Task<AdditiveLoadSceneModuleCallback> Execute(AdditiveLoadSceneModuleArgs iArgs)
    {
        var process = GameProcess.Current;
        if (iArgs.Mode == SceneLoadMode.Single) await Wait.Seconds(iArgs.DelaySingleMode);
        try
        {
            await process.Scenes.Load(iArgs.SceneName, iArgs.Mode == SceneLoadMode.Additive);
            return new(true);
        }
        catch (Exception e)
        {
            process.Log.Error($"Loading {iArgs.SceneName}", e);
            return default;
        }
    }
}
