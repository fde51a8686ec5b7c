namespace Tarnwick.Match.Systems;

/// <summary>Tells everybody which circles exist, but memberships only to those who may know them.</summary>
public sealed class MasterWorkerLinkBelongsNetwork : MatchNews
{
    public required MasterWorkerBelongs belongs { get; init; }

    public void BelongsCreateCallback(EventBelongsCreate created) => TellAll(new MessageBelongsCreate { Infos = created.BelongsCreateInfo });

    public void BelongsAddedCallback(EventBelongsAdded added) => Tell(added.AudienceIds, new MessageBelongsAdded
    {
        EntityId = added.Entity.EntityId, Id = added.Belongs.Id, Name = added.Belongs.Name,
    });

    public void BelongsRemovedCallback(EventBelongsRemoved removed) => Tell(removed.Belongs.Audiences, new MessageBelongsRemoved
    {
        EntityId = removed.Entity.EntityId, Id = removed.Belongs.Id, Name = removed.Belongs.Name,
    });

    public override Task BringUpToDate(Player player)
    {
        if (belongs.GetAllBelongs() is { Length: > 0 } circles)
            Tell(player.ConnectionId, new MessageBelongsCreate { Infos = [.. circles.Select(static circle => new BelongsCreateInfo(circle.Id, circle.Name))] });
        foreach (var worker in belongs.GetAllWorkers<WorkerBelongs>())
            foreach (var membership in worker.GetAll().Where(membership => membership.Audiences.Contains(player.ConnectionId)))
                BelongsAddedCallback(new(worker.Entity, membership, [player.ConnectionId]));
        return Task.CompletedTask;
    }
}
