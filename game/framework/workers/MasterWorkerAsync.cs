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

/// <summary>A system that works differently on the match server and on phones.</summary>
public interface INetworkedAsyncMasterWorker
{
    bool IsServer { get; set; }
    Task ServerActiveMasterWorker();
    Task ServerInactiveMasterWorker();
    Task ClientActiveMasterWorker();
    Task ClientInactiveMasterWorker();
}

/// <summary>A system with links to huds and to the network.</summary>
public interface ILinkableMasterWorker
{
    IReadOnlyList<Component> Links { get; }
}

public interface IMasterWorkerLink
{
    void Setup(IAsyncMasterWorker masterWorker);
}

/// <summary>A system that has a worker on each spawned entity.</summary>
public interface IEntityHandlerMasterWorker
{
    void AddEntity(IEntity entity);
    void RemoveEntity(IEntity entity);
}

/// <summary>A system that needs the id of this phone's player.</summary>
public interface IMasterWorkerOwnerId
{
    string OwnerId { get; set; }
}

public abstract class MasterWorkerAsync : Component, IAsyncMasterWorker, ILinkableMasterWorker
{
    /// <summary>The system's workers by the ids of their entities.</summary>
    public Dictionary<int, BaseEntityWorker> Workers { get; } = [];
    public ModulesHandler? ModulesHandler { get; protected set; }

    /// <summary>Whether its object starts switched off. The hub runs its steps anyway.</summary>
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

    /// <summary>Adds a worker under its entity's id, unless there is one.</summary>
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

/// <summary>Base class for systems that differ between server and phone.</summary>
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
    /// <summary>The connected system; set before OnSetup.</summary>
    public TWorker Worker { get; private set; } = null!;

    public void Setup(IAsyncMasterWorker masterWorker)
    {
        Worker = masterWorker as TWorker
            ?? throw new InvalidOperationException($"{GetType().Name} serves a {typeof(TWorker).Name}, not a {masterWorker.GetType().Name}.");
        OnSetup();
    }

    /// <summary>Subscribes to what the link needs. Server or phone is already known.</summary>
    protected virtual void OnSetup() { }

    protected override void OnDestroyed()
    {
        MasterJobManager.RemoveSubscriptJobs(this);
        MasterBroadcast.RemoveListeners(this);
        MessageManager.RemoveSubscriptions(this);
    }
}
