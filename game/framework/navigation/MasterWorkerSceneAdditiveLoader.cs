namespace Tarnwick.Framework;

/// <summary>Loads a scene at its own start, or on request.</summary>
public sealed class MasterWorkerSceneAdditiveLoader : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SceneLoadingEvent> onSceneStartLoadingEvent = new();
    public readonly MasterWorkerEvent<SceneLoadedEvent> onSceneLoadedEvent = new();

    public MasterWorkerSceneAdditiveLoader() => ModulesHandler = new(new AdditiveLoadSceneModule());

    public bool dontLoadOnActive { get; init; }
    public SceneLoadMode loadMode { get; init; } = SceneLoadMode.Additive;
    public required string sceneName { get; init; }

    /// <summary>Seconds before the scene replaces all others.</summary>
    public float delaySingleLoad { get; init; } = 1;
    public bool loadingScreen { get; init; }

    public override Task ActiveMasterWorker()
    {
        if (!dontLoadOnActive) LoadSceneAsync();
        return Task.CompletedTask;
    }

    /// <summary>Completes when everybody was told the result, even if this object was destroyed with the previous scenes.</summary>
    /// <returns>Whether the scene was loaded.</returns>
    public async Task<bool> LoadScene()
    {
        await onSceneStartLoadingEvent.RaiseAndBroadcast(new(sceneName, loadMode, loadingScreen));
        var loaded = await ModulesHandler!.ModuleRequest(new AdditiveLoadSceneModuleArgs(sceneName, loadMode, delaySingleLoad));
        await onSceneLoadedEvent.RaiseAndBroadcast(new(sceneName, loadMode, loadingScreen, loaded.Success));
        return loaded.Success;
    }

    /// <summary>Starts loading without waiting.</summary>
    public void LoadSceneAsync() => LoadScene().Detach(this);
}
