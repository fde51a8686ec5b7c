namespace Tarnwick.Match.Systems;

/// <summary>Tells players about the buffs that they may know.</summary>
public sealed class MasterWorkerLinkBuffNetwork : MatchNews
{
    public required MasterWorkerBuff buffs { get; init; }

    public void BuffAddedCallback(EventBuffAdded added) =>
        Tell(added.AudienceIds, new MessageBuffAdded { AddedTime = (float)added.Buff.AddTime, SourceId = added.Buff.SourceId }.About(added.Entity, added.Buff));

    public void BuffRemovedCallback(EventBuffRemoved removed) =>
        Tell(removed.Buff.Audiences, new MessageBuffRemoved().About(removed.Entity, removed.Buff));

    public override Task BringUpToDate(Player player)
    {
        foreach (var worker in buffs.GetAllWorkers<WorkerBuff>())
            foreach (var buff in worker.GetAll().Where(buff => buff.Audiences.Contains(player.ConnectionId)))
                BuffAddedCallback(new(worker.Entity, buff, [player.ConnectionId]));
        return Task.CompletedTask;
    }
}
