namespace Tarnwick.Match.Server;

/// <summary>Knows the status effects of every player and announces their changes.</summary>
public sealed class MasterWorkerStatusEffect : MasterWorkerNetworked, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<StatusEffectAddedEvent> statusEffectAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectRemovedEvent> statusEffectRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectDurableAddedEvent> statusEffectDurableAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectDurableRemovedEvent> statusEffectDurableRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackableAddedEvent> statusEffectStackableAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackableRemovedEvent> statusEffectStackableRemovedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackOwnerAddedEvent> statusEffectStackOwnerAddedEvent = new();
    public readonly MasterWorkerEvent<StatusEffectStackOwnerRemovedEvent> statusEffectStackOwnerRemovedEvent = new();

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }
}
