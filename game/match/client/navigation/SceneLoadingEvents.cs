namespace Tarnwick.Match.Client;

public enum SceneLoadMode { Single, Additive }

public sealed record SceneLoadingEvent(string SceneName, SceneLoadMode LoadMode, bool LoadingScreen) : IMasterWorkerArgs;
public sealed record SceneLoadedEvent(string SceneName, SceneLoadMode LoadMode, bool LoadingScreen) : IMasterWorkerArgs;
