namespace Tarnwick.Match.Systems;

/// <summary>Gives entities a worker of its own, which on a phone does what the server tells.</summary>
public abstract class MasterWorkerHoldings<T> : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker where T : BaseEntityWorker
{
    readonly Dictionary<int, List<Action<T>>> early = [];

    /// <summary>The worker for an entity; none where it would never hold anything.</summary>
    protected abstract T? WorkerFor(IEntity entity);

    public T? Of(int entityId) => FindWorkerWithId<T>(entityId);

    public virtual void AddEntity(IEntity entity)
    {
        if (WorkerFor(entity) is not { } worker) return;
        entity.AddWorker(worker);
        AddToWorkers(worker, entity.EntityId);
        if (!early.Remove(entity.EntityId, out var news)) return;
        foreach (var told in news) told(worker);
    }

    public void RemoveEntity(IEntity entity) => RemoveToWorkers(entity.EntityId);

    /// <summary>Takes news of an entity. A phone may hear of what it holds before it stands there.</summary>
    public void Hear(int entityId, Action<T> news)
    {
        if (Of(entityId) is { } worker) news(worker);
        else if (early.TryGetValue(entityId, out var before)) before.Add(news);
        else early[entityId] = [news];
    }
}
