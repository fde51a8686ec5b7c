namespace Tarnwick.Match.Server;

/// <summary>The one place where a match scene's objects and entities are made and removed.</summary>
public sealed class MasterWorkerSpawnManager : MasterWorkerNetworked
{
    public readonly MasterWorkerEvent<SpawnObjectEvent> spawnObjectEvent = new();
    public readonly MasterWorkerEvent<DeSpawnObjectEvent> deSpawnObjectEvent = new();
}
