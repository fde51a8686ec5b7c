namespace Tarnwick.Match.Systems;

/// <summary>The circles to which one entity belongs.</summary>
public sealed class WorkerBelongs(IEntity entity, MasterWorkerBelongs belongs) : WorkerHoldings<RuntimeBelongs>(entity)
{
    public RuntimeBelongs? FindBelongs(string id, string name) => FindByInstanceId(RuntimeBelongs.KeyOf(id, name));

    /// <summary>Joins a circle, unless the entity is already in it, and tells the audience.</summary>
    public void Add(RuntimeBelongs circle, string[] audienceIds)
    {
        if (FindBelongs(circle.Id, circle.Name) is not null) return;
        var membership = new RuntimeBelongs(circle.BelongsData, circle.Id, circle.Name, audienceIds);
        Held.Add(membership);
        if (belongs.IsServer)
            foreach (var followers in MasterWorkerBelongs.Lists(circle)) followers.Add(Entity.ControllerId);
        belongs.eventBelongsAdded.Announce(new(Entity, membership, audienceIds));
    }

    public void Remove(string id, string name) => RemoveByInstanceId(RuntimeBelongs.KeyOf(id, name));

    protected override void Removed(RuntimeBelongs membership)
    {
        if (belongs.IsServer) MasterWorkerBelongs.RemoveBelongsListener(Entity.ControllerId, membership);
        belongs.eventBelongsRemoved.Announce(new(Entity, membership));
    }
}
