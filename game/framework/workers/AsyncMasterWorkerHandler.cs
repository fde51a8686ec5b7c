namespace Tarnwick.Framework;

/// <summary>
/// The hub of a scene: runs the steps of its master workers one after another, in the scene's order. If one fails, that is logged, and the others go on.
/// </summary>
public class AsyncMasterWorkerHandler : Component
{
    public CustomDynamicDataHandler localData { get; init; } = new();
    public IReadOnlyList<MasterWorkerAsync> masterWorkers { get; init; } = [];
    public List<IEntityHandlerMasterWorker> EntityHandlers { get; } = [];

    protected override void OnStart()
    {
        MasterBroadcast.SubscripBroadcast(this, (SpawnObjectEvent spawned) =>
        {
            if (spawned is not { SpawnArgs.IsEntity: true, Entity: { } entity }) return;
            ForEachHandler(handler => handler.AddEntity(entity));
        });
        MasterBroadcast.SubscripBroadcast(this, (DeSpawnObjectEvent gone) =>
        {
            if (gone.Entity is not { } entity) return;
            ForEachHandler(handler => handler.RemoveEntity(entity));
        });
        MasterBroadcast.SubscripBroadcast(this, (SetOwnerIdEvent told) =>
        {
            foreach (var worker in masterWorkers.OfType<IMasterWorkerOwnerId>()) worker.OwnerId = told.OwnerId;
        });
    }

    protected override void OnDestroyed() => MasterBroadcast.RemoveListeners(this);

    void ForEachHandler(Action<IEntityHandlerMasterWorker> act)
    {
        foreach (var handler in EntityHandlers)
            try { act(handler); }
            catch (Exception e) { Process.Log.Error($"{handler}", e); }
    }

    protected static async Task Try(MasterWorkerAsync worker, Func<Task> step)
    {
        try { await step(); }
        catch (Exception e) { GameProcess.Current.Log.Error($"{worker}", e); }
    }

    public virtual async Task PreActiveWorkers()
    {
        foreach (var worker in masterWorkers) await Try(worker, worker.PreActivation);
    }

    public virtual async Task ActiveWorkers()
    {
        foreach (var worker in masterWorkers)
        {
            if (worker is IEntityHandlerMasterWorker handler) EntityHandlers.Add(handler);
            SetupLinks(worker);
        }
        foreach (var worker in masterWorkers) await Try(worker, worker.ActiveMasterWorker);
    }

    public virtual async Task InactiveWorkers()
    {
        foreach (var worker in masterWorkers) await Try(worker, worker.InactiveMasterWorker);
    }

    protected static void SetupLinks(MasterWorkerAsync worker)
    {
        foreach (var link in worker.Links.OfType<IMasterWorkerLink>())
            try { link.Setup(worker); }
            catch (Exception e) { GameProcess.Current.Log.Error($"{link}", e); }
    }
}

/// <summary>The hub of a scene that runs on a match server or a phone, as the blackboard says.</summary>
public sealed class AsyncMasterWorkerHandlerNetwork : AsyncMasterWorkerHandler
{
    bool IsServer => localData.Find(PublicDataKeys.IsServer)?.value.boolValue
        ?? throw new InvalidOperationException("Neither the scene nor PublicData says whether this is the server.");

    public override async Task PreActiveWorkers()
    {
        localData.data.AddRange(PublicData.Instance.dataHandler.data);
        var isServer = IsServer;
        foreach (var worker in masterWorkers)
        {
            if (worker is IEntityHandlerMasterWorker handler) EntityHandlers.Add(handler);
            await Try(worker, worker.PreActivation);
            if (worker is INetworkedAsyncMasterWorker networked) networked.IsServer = isServer;
            SetupLinks(worker);
        }
    }

    public override async Task ActiveWorkers()
    {
        var isServer = IsServer;
        foreach (var worker in masterWorkers)
        {
            await Try(worker, worker.ActiveMasterWorker);
            if (worker is INetworkedAsyncMasterWorker networked)
                await Try(worker, isServer ? networked.ServerActiveMasterWorker : networked.ClientActiveMasterWorker);
        }
    }

    public override async Task InactiveWorkers()
    {
        var isServer = IsServer;
        foreach (var worker in masterWorkers)
        {
            await Try(worker, worker.InactiveMasterWorker);
            if (worker is INetworkedAsyncMasterWorker networked)
                await Try(worker, isServer ? networked.ServerInactiveMasterWorker : networked.ClientInactiveMasterWorker);
        }
    }
}

/// <summary>Runs the hub's steps when it is created, started and disabled.</summary>
public class MasterWorkerHandlerStarterAuto : Component
{
    public required AsyncMasterWorkerHandler handler { get; init; }

    protected override void OnCreated() => handler.PreActiveWorkers().Detach(handler);
    protected override void OnStart() => handler.ActiveWorkers().Detach(handler);
    protected override void OnDisabled() => handler.InactiveWorkers().Detach(handler);
}

/// <summary>A starter whose hub and workers outlive their scene.</summary>
public sealed class MasterWorkerHandlerStarterAutoDontDestroyOnLoad : MasterWorkerHandlerStarterAuto
{
    protected override void OnCreated()
    {
        Process.Scenes.Keep(Object);
        base.OnCreated();
    }
}
