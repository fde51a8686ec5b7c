namespace Tarnwick.Match.Systems;

/// <summary>Tells phones of the stats that they are to know.</summary>
public sealed class MasterWorkerLinkStatNetwork : MatchNews
{
    public required MasterWorkerStat stats { get; init; }

    public void StatAddedCallback(EventStatAdded added) =>
        Tell(added.AudienceIds, new MessageStatAdded().About(added.Entity, added.Stat));

    /// <summary>Whoever doesn't know that there is such a stat doesn't learn it from its value.</summary>
    public void StatChangedValueCallback(EventStatChangedValue changed) =>
        Tell(changed.AudienceIds.Intersect(changed.Stat.Audiences), new MessageStatChangedValue { Value = changed.Stat.Value }.About(changed.Entity, changed.Stat));

    public void StatRemovedCallback(EventStatRemoved removed) =>
        Tell(removed.Stat.Audiences, new MessageStatRemoved().About(removed.Entity, removed.Stat));

    public override Task BringUpToDate(Player player)
    {
        string[] he = [player.ConnectionId];
        foreach (var worker in stats.GetAllWorkers<WorkerStat>())
            foreach (var stat in worker.GetAll().Where(stat => stat.Audiences.Contains(player.ConnectionId)))
            {
                StatAddedCallback(new(worker.Entity, stat, he));
                StatChangedValueCallback(new(worker.Entity, stat, he));
            }
        return Task.CompletedTask;
    }
}
