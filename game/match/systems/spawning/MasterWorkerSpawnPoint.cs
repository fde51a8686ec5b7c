namespace Tarnwick.Match.Systems;

/// <summary>Knows the named places in a match scene.</summary>
public sealed class MasterWorkerSpawnPoint : MasterWorkerAsync
{
    public required SpawnGroup[] spawnGroups { get; init; }

    protected override void OnCreated()
    {
        foreach (var place in spawnGroups.SelectMany(static group => group.points)) Object.Add(place.point);
    }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetSpawnPoint job) =>
        {
            var point = GetSpawnPoint(job.GroupName, job.Index);
            return new MasterJobGetSpawnPointCallback(point, point.WorldPosition, point.WorldRotation);
        });
        return Task.CompletedTask;
    }

    /// <summary>Shuffles the places of the players' first group.</summary>
    public void ShufflePlayersSpawnPoint() => Process.Random.Shuffle(Array.Find(spawnGroups, static group => group.tag == "Players")!.points);

    /// <summary>The point with this index in the first group of this tag. Fails if there is none.</summary>
    public SceneObject GetSpawnPoint(string pointTag, int index) =>
        Array.Find(spawnGroups, group => group.tag == pointTag)?.points.ElementAtOrDefault(index)?.point
            ?? throw new ArgumentException($"The scene has no point {index} in a group \"{pointTag}\".");
}
