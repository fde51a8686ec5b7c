namespace Tarnwick.Framework;

/// <summary>A player or role that was spawned in a scene.</summary>
public interface IEntity
{
    string ControllerId { get; }
    int EntityId { get; }
    string Name { get; }
    string Team { get; set; }
    CustomDynamicDataHandler CustomDataHandler { get; }
    IReadOnlyList<BaseEntityWorker> Workers { get; }
    SceneObject TargetObject { get; }

    void Setup(string controllerId, int entityId, string entityName, string team, CustomDynamicData[] stringData);
    void AddWorker(BaseEntityWorker worker);
    T? FindWorker<T>() where T : class;
    void Init();
    void Inactive();
}

/// <summary>The part of a system that belongs to one entity.</summary>
public abstract class BaseEntityWorker(IEntity entity)
{
    public IEntity Entity { get; } = entity;
    public virtual void Active() { }
    public virtual void Inactive() { }
}

/// <summary>A worker of an entity that is updated each frame.</summary>
public interface ITickableClass
{
    void Tick();
}

public abstract class EntityObject : Component, IEntity, IUpdated
{
    ITickableClass[] tickables = [];

    public string ControllerId { get; private set; } = "";
    public int EntityId { get; private set; }
    public string Name { get; private set; } = "";
    public string Team { get; set; } = "";
    public CustomDynamicDataHandler CustomDataHandler { get; private set; } = new();
    public IReadOnlyList<BaseEntityWorker> Workers { get; protected set; } = [];
    public SceneObject TargetObject => Object;

    public virtual void Setup(string controllerId, int entityId, string entityName, string team, CustomDynamicData[] stringData)
    {
        EntityId = entityId;
        ControllerId = controllerId;
        Name = entityName;
        Team = team;
        CustomDataHandler = new();
        CustomDataHandler.data.AddRange(stringData);
        tickables = [];
        SetupWorkers();
        Init();
    }

    /// <summary>Creates the workers of this kind of entity.</summary>
    protected virtual void SetupWorkers() => Workers = [];

    public virtual void Init()
    {
        foreach (var worker in Workers) worker.Active();
        tickables = [.. Workers.OfType<ITickableClass>()];
    }

    public virtual void Inactive()
    {
        foreach (var worker in Workers) worker.Inactive();
    }

    /// <summary>Adds a worker later. It isn't updated each frame.</summary>
    public virtual void AddWorker(BaseEntityWorker worker)
    {
        Workers = [.. Workers, worker];
        worker.Active();
    }

    public virtual T? FindWorker<T>() where T : class => Workers.OfType<T>().FirstOrDefault();

    void IUpdated.Update()
    {
        foreach (var tickable in tickables) tickable.Tick();
    }
}
