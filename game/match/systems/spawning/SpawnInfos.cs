namespace Tarnwick.Match.Systems;

/// <summary>A place where something is put; the object's own place in the world counts.</summary>
public sealed record SpawnPoint(string tag, SceneObject point);

public sealed record SpawnGroup(string tag, SpawnPoint[] points);
