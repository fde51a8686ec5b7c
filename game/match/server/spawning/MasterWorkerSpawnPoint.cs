namespace Tarnwick.Match.Server;

/// <summary>Knows the named places of a match scene.</summary>
public sealed class MasterWorkerSpawnPoint : MasterWorkerAsync
{
    public required SpawnGroup[] spawnGroups { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public SceneObject GetSpawnPoint(string pointTag, int index) => throw new NotImplementedException();
}
