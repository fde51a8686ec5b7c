/*
 * Keeps the WorkerStatusEffect of each entity under its entity id and is the way in for changes
 * from outside. AddEntity connects a worker's events to the events here, so listeners subscribe
 * once for all players; RemoveEntity undoes that. Jobs, group removals and removals by name are
 * passed on to the workers. Gestures take a longer path: a condition about the speaking turn is
 * checked first, then Show replaces the player's earlier gesture.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Knows the status effects of all players and announces their changes.</summary>
public sealed class MasterWorkerStatusEffect : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    /// <summary>
    /// Each event has a counterpart in WorkerStatusEffect, which Hear connects to it.
    /// </summary>
    public readonly MasterWorkerEvent<StatusEffectAddedEvent> statusEffectAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectRemovedEvent> statusEffectRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectDurableAddedEvent> statusEffectDurableAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectDurableRemovedEvent> statusEffectDurableRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackableAddedEvent> statusEffectStackableAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackableRemovedEvent> statusEffectStackableRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackOwnerAddedEvent> statusEffectStackOwnerAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackOwnerRemovedEvent> statusEffectStackOwnerRemovedEvent = new();

    public override Task ActiveMasterWorker()
    {
        // In the three jobs that add an effect, an unknown entity id makes the job do nothing.
        MasterJobManager.SubscriptJob(this, (MasterJobAddDurableStatusEffect job) =>
        {
            Of(job.EntityId)?.AddDurableStatusEffect(job.StatusEffectDurable, job.SyncInfo);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddStackableStatusEffect job) =>
        {
            // Despite its name, StatusEffectDurable holds a stackable effect in this job.
            Of(job.EntityId)?.AddStackableStatusEffect(job.StatusEffectDurable, job.SyncInfo);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddStatusEffect job) =>
        {
            Of(job.Entity.EntityId)?.AddStatusEffect(
                new(job.Entity.ControllerId, job.StatusEffectName, job.StatusEffectGroup), SyncInfo.Everybody);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobRemoveAllByGroupStatusEffect job) =>
        {
            // The workers compare groups as non-null text, so a null group is turned into an empty
            // one.
            RemoveAllStatusEffectsByGroup(job.Group ?? "");
        });
        // An unknown entity gives an empty array, so the caller can't tell it from one without
        // effects.
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllStatusEffectsOnEntity job) =>
            new MasterJobGetAllStatusEffectsOnEntityCallback(Of(job.EntityId)?.GetAllStatusEffect() ?? []));
        return Task.CompletedTask;
    }

    /// <summary>The effects of an entity; null for an unknown one.</summary>
    public WorkerStatusEffect? Of(int entityId) => FindWorkerWithId<WorkerStatusEffect>(entityId);

    public void RemoveAllStatusEffectsByGroup(string group)
    {
        foreach (var worker in GetAllWorkers<WorkerStatusEffect>()) worker.RemoveAllStatusEffectByGroup(group);
    }

    /// <summary>Removes an effect from all players.</summary>
    public void RemoveStatusEffectsForAllPlayer(string name)
    {
        foreach (var worker in GetAllWorkers<WorkerStatusEffect>()) worker.RemoveAllStatusEffectByName(name);
    }

    /// <summary>Lets a player mark himself while somebody else speaks.</summary>
    public async Task AddStatusEffectToSelf(int entityId, BaseStatusEffect statusEffect)
    {
        // The condition is checked for the marked player himself, and only if he is known here.
        // Everybody sees the result.
        if (Of(entityId) is { } worker && await Holds(new ConditionIsNotMySpeakTurn(), worker.Entity)) Show(worker, statusEffect, SyncInfo.Everybody);
    }

    /// <summary>Lets the speaker mark another player. Not himself, because the marks are scored.</summary>
    public async Task AddStatusEffectToPlayer(int applierEntityId, int entityId, BaseStatusEffect statusEffect, SyncInfo syncInfo)
    {
        // The cheap checks run before the awaited one. The speaking turn is checked for the
        // applier, not for the target, and both must be known here.
        if (applierEntityId != entityId && Of(applierEntityId) is { } applier && Of(entityId) is { } worker
            && await Holds(new ConditionIsMySpeakTurn(), applier.Entity))
            Show(worker, statusEffect, syncInfo);
    }

    /// <summary>Shows a player's gesture in place of his previous one, wherever that was. A gesture that is already there stays unchanged.</summary>
    void Show(WorkerStatusEffect worker, BaseStatusEffect gesture, SyncInfo syncInfo)
    {
        // Looks only at the name, whoever applied it: if b's sign is already there, a can't add
        // the same one, and a's earlier gesture stays where it is. The check must come before the
        // removal, or repeating a gesture would take it away and add it anew.
        if (worker.HaveStatusEffect(gesture.StatusName)) return;
        var gestures = Process.The<Gestures>();
        // The earlier gesture may be on any player, so all are searched. The applier test spares
        // other players' gestures, and the name test spares this player's effects that aren't
        // gestures.
        foreach (var other in GetAllWorkers<WorkerStatusEffect>())
            other.RemoveAllStatusEffects(held => held.ApplierId == gesture.ApplierId && gestures.Contains(held));
        // The gesture may be a plain or a durable effect, as both arrive here under the base type.
        worker.Add(gesture, syncInfo);
    }

    /// <summary>
    /// Builds a new handler for each question, with the entity as the target that the condition is
    /// checked against.
    /// </summary>
    static Task<bool> Holds(ICondition condition, IEntity entity) =>
        new ConditionHandler([condition]) { Target = new EntityConditionTarget(entity) }.Check();

    public void AddEntity(IEntity entity)
    {
        // Entities without status effects are passed over, here and in RemoveEntity.
        if (!HaveWorker<WorkerStatusEffect>(entity, out var worker)) return;
        // Connected before it is registered, so a worker that can be found through Of is already
        // heard.
        Hear(worker, isHeard: true);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerStatusEffect>(entity, out var worker)) return;
        // Without this, a worker that is no longer registered would still announce its changes
        // through this master.
        Hear(worker, isHeard: false);
        RemoveToWorkers(entity.EntityId);
    }

    /// <summary>
    /// Connects and disconnects with one list, so the two can't drift apart. Disconnecting works
    /// although each call makes new delegates, because delegates with the same target and method
    /// are equal. An event left out here would never reach the listeners, and so no phone.
    /// </summary>
    void Hear(WorkerStatusEffect worker, bool isHeard)
    {
        worker.StatusEffectAdded.Set(statusEffectAddedEvent.Announce, isHeard);
        worker.StatusEffectDurableAdded.Set(statusEffectDurableAddedEvent.Announce, isHeard);
        worker.StatusEffectStackableAdded.Set(statusEffectStackableAddedEvent.Announce, isHeard);
        worker.StatusEffectStackOwnerAdded.Set(statusEffectStackOwnerAddedEvent.Announce, isHeard);
        worker.StatusEffectRemove.Set(statusEffectRemovedEvent.Announce, isHeard);
        worker.StatusEffectDurableRemove.Set(statusEffectDurableRemovedEvent.Announce, isHeard);
        worker.StatusEffectStackableRemoved.Set(statusEffectStackableRemovedEvent.Announce, isHeard);
        worker.StatusEffectStackOwnerRemoved.Set(statusEffectStackOwnerRemovedEvent.Announce, isHeard);
    }
}
