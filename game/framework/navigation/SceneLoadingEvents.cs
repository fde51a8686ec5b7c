namespace Tarnwick.Framework;

public enum SceneLoadMode { Single, Additive }

public sealed record SceneLoadingEvent(string SceneName, SceneLoadMode LoadMode, bool LoadingScreen) : IOptionalEvent;

/// <summary>Loading has ended, successfully or not. A loading screen closes in both cases.</summary>
public sealed record SceneLoadedEvent(string SceneName, SceneLoadMode LoadMode, bool LoadingScreen, bool Success) : IOptionalEvent;
