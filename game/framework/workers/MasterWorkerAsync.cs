namespace Tarnwick.Framework;

/// <summary>A system of a scene. The scene's hub runs the steps of all in their order.</summary>
public interface IAsyncMasterWorker
{
    Dictionary<int, BaseEntityWorker> Workers { get; }
    ModulesHandler? ModulesHandler { get; }
    bool InActive { get; }
    Task PreActivation();
    Task ActiveMasterWorker();
    Task InactiveMasterWorker();
}

/// <summary>A system that works one way on the match server and another on a phone.</summary>
public interface INetworkedAsyncMasterWorker
{
    bool IsServer { get; set; }
    Task ServerActiveMasterWorker();
    Task ServerInactiveMasterWorker();
    Task ClientActiveMasterWorker();
    Task ClientInactiveMasterWorker();
}

/// <summary>A system with components that connect it to huds and to the network.</summary>
public interface ILinkableMasterWorker
{
    IReadOnlyList<Component> Links { get; }
}

public interface IMasterWorkerLink
{
    void Setup(IAsyncMasterWorker masterWorker);
}

/// <summary>A system that keeps a worker of its own on each spawned entity.</summary>
public interface IEntityHandlerMasterWorker
{
    void AddEntity(IEntity entity);
    void RemoveEntity(IEntity entity);
}

/// <summary>A system that wants to know who plays on this phone.</summary>
public interface IMasterWorkerOwnerId
{
    string OwnerId { get; set; }
}

public abstract class MasterWorkerAsync : Component, IAsyncMasterWorker, ILinkableMasterWorker
{
    /// <summary>The system's own worker on each entity, by entity id.</summary>
    public Dictionary<int, BaseEntityWorker> Workers { get; } = [];
    public ModulesHandler? ModulesHandler { get; protected set; }

    /// <summary>Its object starts switched off; the hub runs its steps all the same.</summary>
    public bool InActive { get; init; }

    public IReadOnlyList<Component> Links { get; set; } = [];

    public virtual Task PreActivation() => Task.CompletedTask;
    public abstract Task ActiveMasterWorker();
    public virtual Task InactiveMasterWorker() => Task.CompletedTask;

    protected override void OnDestroyed()
    {
        MasterJobManager.RemoveSubscriptJobs(this);
        MasterBroadcast.RemoveListeners(this);
    }

    /// <summary>Keeps a worker under its entity's id; the first one stays.</summary>
    protected void AddToWorkers(BaseEntityWorker? worker, int id)
    {
        if (worker is not null) Workers.TryAdd(id, worker);
    }

    protected void RemoveToWorkers(int id) => Workers.Remove(id);

    public T? FindWorkerWithId<T>(int id) where T : BaseEntityWorker => (T?)Workers.GetValueOrDefault(id);

    public T[] GetAllWorkers<T>() where T : BaseEntityWorker => [.. Workers.Values.Cast<T>()];

    protected static bool HaveWorker<T>(IEntity entity, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? worker) where T : BaseEntityWorker =>
        (worker = entity.FindWorker<T>()) is not null;
}

/// <summary>The usual base of a system that has a server and a phone side.</summary>
public abstract class MasterWorkerNetworkAsync : MasterWorkerAsync, INetworkedAsyncMasterWorker
{
    public bool IsServer { get; set; }
    public override Task ActiveMasterWorker() => Task.CompletedTask;
    public virtual Task ServerActiveMasterWorker() => Task.CompletedTask;
    public virtual Task ServerInactiveMasterWorker() => Task.CompletedTask;
    public virtual Task ClientActiveMasterWorker() => Task.CompletedTask;
    public virtual Task ClientInactiveMasterWorker() => Task.CompletedTask;
}

/// <summary>Connects one system to huds or to the network.</summary>
public abstract class MasterWorkerLink<TWorker> : Component, IMasterWorkerLink where TWorker : class, IAsyncMasterWorker
{
    /// <summary>The system it serves; known from the set-up on.</summary>
    public TWorker Worker { get; private set; } = null!;

    public void Setup(IAsyncMasterWorker masterWorker)
    {
        Worker = masterWorker as TWorker
            ?? throw new InvalidOperationException($"{GetType().Name} serves a {typeof(TWorker).Name}, not a {masterWorker.GetType().Name}.");
        OnSetup();
    }

    /// <summary>Subscribes what it needs; the worker's role is known by now.</summary>
    protected virtual void OnSetup() { }

    protected override void OnDestroyed()
    {
        MasterJobManager.RemoveSubscriptJobs(this);
        MasterBroadcast.RemoveListeners(this);
        MessageManager.RemoveSubscriptions(this);
    }
}
