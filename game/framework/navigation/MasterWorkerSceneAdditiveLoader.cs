namespace Tarnwick.Framework;

/// <summary>Loads one scene, when it starts or when asked.</summary>
public sealed class MasterWorkerSceneAdditiveLoader : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SceneLoadingEvent> onSceneStartLoadingEvent = new();
    public readonly MasterWorkerEvent<SceneLoadedEvent> onSceneLoadedEvent = new();

    public MasterWorkerSceneAdditiveLoader() => ModulesHandler = new(new AdditiveLoadSceneModule());

    public bool dontLoadOnActive { get; init; }
    public SceneLoadMode loadMode { get; init; } = SceneLoadMode.Additive;
    public required string sceneName { get; init; }

    /// <summary>The seconds before the scene takes the place of all others.</summary>
    public float delaySingleLoad { get; init; } = 1;
    public bool loadingScreen { get; init; }

    public override Task ActiveMasterWorker()
    {
        if (!dontLoadOnActive) LoadSceneAsync();
        return Task.CompletedTask;
    }

    /// <summary>Ends when everybody has heard how the loading went, even if this object went with the scenes before.</summary>
    /// <returns>Whether it is there.</returns>
    public async Task<bool> LoadScene()
    {
        await onSceneStartLoadingEvent.RaiseAndBroadcast(new(sceneName, loadMode, loadingScreen));
        var loaded = await ModulesHandler!.ModuleRequest(new AdditiveLoadSceneModuleArgs(sceneName, loadMode, delaySingleLoad));
        await onSceneLoadedEvent.RaiseAndBroadcast(new(sceneName, loadMode, loadingScreen, loaded.Success));
        return loaded.Success;
    }

    /// <summary>Begins to load and doesn't wait.</summary>
    public void LoadSceneAsync() => LoadScene().Detach(this);
}
