namespace Tarnwick.Framework;

public enum SceneLoadMode { Single, Additive }

public sealed record SceneLoadingEvent(string SceneName, SceneLoadMode LoadMode, bool LoadingScreen) : IMasterWorkerArgs;

/// <summary>The loading is over, well or not: a loading screen closes in any case.</summary>
public sealed record SceneLoadedEvent(string SceneName, SceneLoadMode LoadMode, bool LoadingScreen, bool Success) : IMasterWorkerArgs;
