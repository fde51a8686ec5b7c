namespace Tarnwick.Match.Systems;

/// <summary>Tells players about the stats that they may know.</summary>
public sealed class MasterWorkerLinkStatNetwork : MatchNews
{
    public required MasterWorkerStat stats { get; init; }

    public void StatAddedCallback(EventStatAdded added) =>
        Tell(added.AudienceIds, new MessageStatAdded().About(added.Entity, added.Stat));

    /// <summary>Only for those who know of the stat: otherwise its value would tell them.</summary>
    public void StatChangedValueCallback(EventStatChangedValue changed) =>
        Tell(changed.AudienceIds.Intersect(changed.Stat.Audiences),
            new MessageStatChangedValue { Value = changed.Stat.Value }.About(changed.Entity, changed.Stat));

    public void StatRemovedCallback(EventStatRemoved removed) =>
        Tell(removed.Stat.Audiences, new MessageStatRemoved().About(removed.Entity, removed.Stat));

    public override Task BringUpToDate(Player player)
    {
        string[] receiver = [player.ConnectionId];
        foreach (var worker in stats.GetAllWorkers<WorkerStat>())
            foreach (var stat in worker.GetAll().Where(stat => stat.Audiences.Contains(player.ConnectionId)))
            {
                StatAddedCallback(new(worker.Entity, stat, receiver));
                StatChangedValueCallback(new(worker.Entity, stat, receiver));
            }
        return Task.CompletedTask;
    }
}
