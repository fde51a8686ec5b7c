/*
 * Stands between the rest of the server and the WorkerStatusEffect of each entity. Jobs and the
 * public methods find a worker by entity id and change its effects. In the other direction,
 * AddEntity listens to the worker's signals, and each signal is raised again as the matching event
 * here, so listeners need not know the single workers. An entity can be found only between
 * AddEntity and RemoveEntity; outside that time, requests for it do nothing.
 */
namespace Tarnwick.Match.Server;

/// <summary>Knows the status effects of every player and announces their changes.</summary>
public sealed class MasterWorkerStatusEffect : MasterWorkerNetworked, IEntityHandlerMasterWorker
{
    /// <summary>
    /// One event for each kind of effect and each direction. A new kind needs its pair here, a
    /// relay method, and a line in both AddEntity and RemoveEntity.
    /// </summary>
    public readonly MasterWorkerEvent<StatusEffectAddedEvent> statusEffectAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectRemovedEvent> statusEffectRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectDurableAddedEvent> statusEffectDurableAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectDurableRemovedEvent> statusEffectDurableRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackableAddedEvent> statusEffectStackableAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackableRemovedEvent> statusEffectStackableRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackOwnerAddedEvent> statusEffectStackOwnerAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackOwnerRemovedEvent> statusEffectStackOwnerRemovedEvent = new();

    /// <summary>
    /// Registers the job handlers; until it has run, this object answers none of these jobs.
    /// </summary>
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddDurableStatusEffect job) =>
        {
            // An unknown entity is skipped, yet the callback is returned all the same, so the
            // asker can't tell from it whether the effect was added.
            Of(job.EntityId)?.AddDurableStatusEffect(job.StatusEffectDurable, job.SyncInfo);
            return new MasterJobAddDurableStatusEffectCallback();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddStackableStatusEffect job) =>
        {
            Of(job.EntityId)?.AddStackableStatusEffect(job.StatusEffectDurable, job.SyncInfo);
            return new MasterJobAddStackableStatusEffectCallback();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddStatusEffect job) =>
        {
            // The effect is built with the controller id of the very entity it is put on, and
            // everybody is told. A job that needs another applier or a smaller audience can't use
            // this one.
            Of(job.Entity.EntityId)?.AddStatusEffect(
                new(job.Entity.ControllerId, job.StatusEffectName, job.StatusEffectGroup), SyncInfo.Everybody);
            return new MasterJobAddStatusEffectCallback();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobRemoveAllByGroupStatusEffect job) =>
        {
            RemoveAllStatusEffectsByGroup(job.Group);
            return new MasterJobRemoveAllStatusEffectCallback();
        });
        // An unknown entity gives an empty array, the same answer as for one without effects.
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllStatusEffectsOnEntity job) =>
            new MasterJobGetAllStatusEffectsOnEntityCallback(Of(job.EntityId)?.GetAllStatusEffect() ?? []));
        return Task.CompletedTask;
    }

    /// <summary>The effects of an entity; none for an unknown one.</summary>
    public WorkerStatusEffect? Of(int entityId) => FindWorkerWithId<WorkerStatusEffect>(entityId);

    /// <summary>
    /// Reaches only entities that are registered at the moment, and leaves it to each worker to
    /// find its own effects of the group.
    /// </summary>
    public void RemoveAllStatusEffectsByGroup(string group)
    {
        foreach (var worker in GetAllWorkers<WorkerStatusEffect>()) worker.RemoveAllStatusEffectByGroup(group);
    }

    /// <summary>Lets a player mark himself, while somebody else speaks.</summary>
    public async Task AddStatusEffectToSelf(int entityId, BaseStatusEffect statusEffect)
    {
        // The condition is checked against the worker's own entity. If it fails, or the id is
        // unknown, nothing is added and the caller isn't told.
        if (Of(entityId) is { } worker && await Holds(new ConditionIsNotMySpeakTurn(), worker.Entity)) worker.Add(statusEffect, SyncInfo.Everybody);
    }

    /// <summary>Lets the speaker mark another.</summary>
    public async Task AddStatusEffectToPlayer(int applierEntityId, int entityId, BaseStatusEffect statusEffect, SyncInfo syncInfo)
    {
        // The turn is checked for the applier, not for the one who gets the mark. The target is
        // looked up only after the check has been awaited, so one who left meanwhile is skipped.
        if (Of(applierEntityId) is { } applier && await Holds(new ConditionIsMySpeakTurn(), applier.Entity)) Of(entityId)?.Add(statusEffect, syncInfo);
    }

    /// <summary>
    /// Wraps a single condition in a handler of its own, with the entity as the target it is judged
    /// on.
    /// </summary>
    static Task<bool> Holds(ICondition condition, IEntity entity) =>
        new ConditionHandler([condition]) { Target = new EntityConditionTarget(entity) }.Check();

    /// <summary>
    /// Entities without a status effect worker are ignored. The signals are connected before the
    /// worker can be found by id, so no change made through this class goes unannounced.
    /// </summary>
    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerStatusEffect>(entity, out var worker)) return;
        worker.StatusEffectAdded.Add(Added);
        worker.StatusEffectDurableAdded.Add(DurableAdded);
        worker.StatusEffectStackableAdded.Add(StackableAdded);
        worker.StatusEffectStackOwnerAdded.Add(StackOwnerAdded);
        worker.StatusEffectRemove.Add(Removed);
        worker.StatusEffectDurableRemove.Add(DurableRemoved);
        worker.StatusEffectStackableRemoved.Add(StackableRemoved);
        worker.StatusEffectStackOwnerRemoved.Add(StackOwnerRemoved);
        AddToWorkers(worker, entity.EntityId);
    }

    /// <summary>
    /// Undoes AddEntity line by line. A method named again gives a delegate equal to the one added,
    /// which is why the relays are named methods and not lambdas. A signal left out here would keep
    /// this object attached to the worker.
    /// </summary>
    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerStatusEffect>(entity, out var worker)) return;
        worker.StatusEffectAdded.Remove(Added);
        worker.StatusEffectDurableAdded.Remove(DurableAdded);
        worker.StatusEffectStackableAdded.Remove(StackableAdded);
        worker.StatusEffectStackOwnerAdded.Remove(StackOwnerAdded);
        worker.StatusEffectRemove.Remove(Removed);
        worker.StatusEffectDurableRemove.Remove(DurableRemoved);
        worker.StatusEffectStackableRemoved.Remove(StackableRemoved);
        worker.StatusEffectStackOwnerRemoved.Remove(StackOwnerRemoved);
        RemoveToWorkers(entity.EntityId);
    }

    /// <summary>
    /// The relays are plain void handlers, so they start the broadcast and detach it; the worker
    /// that raised the signal doesn't wait for the listeners.
    /// </summary>
    void Added(StatusEffectAddedEvent told) => statusEffectAddedEvent.RaiseAndBroadcast(told).Detach(this);
    void DurableAdded(StatusEffectDurableAddedEvent told) => statusEffectDurableAddedEvent.RaiseAndBroadcast(told).Detach(this);
    void StackableAdded(StatusEffectStackableAddedEvent told) => statusEffectStackableAddedEvent.RaiseAndBroadcast(told).Detach(this);
    void StackOwnerAdded(StatusEffectStackOwnerAddedEvent told) => statusEffectStackOwnerAddedEvent.RaiseAndBroadcast(told).Detach(this);
    void Removed(StatusEffectRemovedEvent told) => statusEffectRemovedEvent.RaiseAndBroadcast(told).Detach(this);
    void DurableRemoved(StatusEffectDurableRemovedEvent told) => statusEffectDurableRemovedEvent.RaiseAndBroadcast(told).Detach(this);
    void StackableRemoved(StatusEffectStackableRemovedEvent told) => statusEffectStackableRemovedEvent.RaiseAndBroadcast(told).Detach(this);
    void StackOwnerRemoved(StatusEffectStackOwnerRemovedEvent told) => statusEffectStackOwnerRemovedEvent.RaiseAndBroadcast(told).Detach(this);
}
