namespace Tarnwick.Match.Systems;

/// <summary>Shows deaths on the players' figures, on the server and on every phone.</summary>
public sealed class MasterWorkerDie : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<DieEvent> onDieEvent = new();
    public readonly MasterWorkerEvent<DieEvent> onBeforeDieEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerDie>(entity, out var worker)) return;
        worker.OnDie.Add(onDieEvent.Raise);
        worker.OnBeforeDie.Add(onBeforeDieEvent.Raise);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerDie>(entity, out var worker)) return;
        worker.OnDie.Remove(onDieEvent.Raise);
        worker.OnBeforeDie.Remove(onBeforeDieEvent.Raise);
        RemoveToWorkers(entity.EntityId);
    }

    /// <summary>Shows that a player is out of the game. This is final: nothing can save him.</summary>
    public void SetPlayerDead(int entityId)
    {
        if (FindWorkerWithId<WorkerDie>(entityId) is { IsDead: false } life) life.RPCDie();
    }

    public void SyncDie(int entityId) => FindWorkerWithId<WorkerDie>(entityId)?.RPCDie();
}
