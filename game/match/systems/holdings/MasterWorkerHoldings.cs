namespace Tarnwick.Match.Systems;

/// <summary>Gives each entity a worker for its holdings. On a phone, that follows the server.</summary>
public abstract class MasterWorkerHoldings<T> : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker where T : BaseEntityWorker
{
    readonly Dictionary<int, List<Action<T>>> waitingNews = [];

    /// <summary>The worker for an entity; null if this entity never holds anything.</summary>
    protected abstract T? WorkerFor(IEntity entity);

    public T? Of(int entityId) => FindWorkerWithId<T>(entityId);

    public virtual void AddEntity(IEntity entity)
    {
        if (WorkerFor(entity) is not { } worker) return;
        entity.AddWorker(worker);
        AddToWorkers(worker, entity.EntityId);
        if (!waitingNews.Remove(entity.EntityId, out var news)) return;
        foreach (var told in news) told(worker);
    }

    public void RemoveEntity(IEntity entity) => RemoveToWorkers(entity.EntityId);

    /// <summary>Applies news about an entity's holdings. On a phone they can arrive before the entity, and then wait for it.</summary>
    public void ApplyNews(int entityId, Action<T> news)
    {
        if (Of(entityId) is { } worker) news(worker);
        else if (waitingNews.TryGetValue(entityId, out var before)) before.Add(news);
        else waitingNews[entityId] = [news];
    }
}
