namespace Tarnwick.Match.Client;

/// <summary>Loads one scene, when it starts or when asked.</summary>
public sealed class MasterWorkerSceneAdditiveLoader : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SceneLoadingEvent> onSceneStartLoadingEvent = new();
    public readonly MasterWorkerEvent<SceneLoadedEvent> onSceneLoadedEvent = new();

    public bool dontLoadOnActive { get; init; }
    public SceneLoadMode loadMode { get; init; } = SceneLoadMode.Additive;
    public required string sceneName { get; init; }

    /// <summary>The seconds before the scene takes the place of all others.</summary>
    public float delaySingleLoad { get; init; } = 1;
    public bool loadingScreen { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public Task LoadScene() => throw new NotImplementedException();

    /// <summary>Begins to load and doesn't wait.</summary>
    public void LoadSceneAsync() => LoadScene().Detach(this);
}
