namespace Tarnwick.Match.Systems;

/// <summary>A place for spawned objects, at the position of its own scene object.</summary>
public sealed record SpawnPoint(string tag, SceneObject point);

public sealed record SpawnGroup(string tag, SpawnPoint[] points);
