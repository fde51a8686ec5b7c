/*
 * Gives one entity its own set of signals and the methods for changing and reading its effects, by
 * kind of effect. MasterWorkerStatusEffect calls those methods and listens to the signals, raising
 * each again for the whole match. Changes are therefore announced by signal, not by return value.
 */
namespace Tarnwick.Match.Server;

/// <summary>The status effects of one player.</summary>
public sealed class WorkerStatusEffect(IEntity entity, ModelData modelData) : BaseEntityWorker(entity), ITickableClass
{
    /// <summary>
    /// MasterWorkerStatusEffect listens from its AddEntity to its RemoveEntity; a signal raised
    /// outside that time doesn't reach its events.
    /// </summary>
    public readonly Signal<StatusEffectAddedEvent> StatusEffectAdded = new();
    public readonly Signal<StatusEffectDurableAddedEvent> StatusEffectDurableAdded = new();
    public readonly Signal<StatusEffectStackOwnerAddedEvent> StatusEffectStackOwnerAdded = new();
    public readonly Signal<StatusEffectStackableAddedEvent> StatusEffectStackableAdded = new();
    public readonly Signal<StatusEffectRemovedEvent> StatusEffectRemove = new();
    public readonly Signal<StatusEffectDurableRemovedEvent> StatusEffectDurableRemove = new();
    public readonly Signal<StatusEffectStackableRemovedEvent> StatusEffectStackableRemoved = new();
    public readonly Signal<StatusEffectStackOwnerRemovedEvent> StatusEffectStackOwnerRemoved = new();

    public ModelData ModelData { get; } = modelData;

    public override void Active() { }
    public override void Inactive() { }
    public void Tick() { }

    public void AddStatusEffect(BaseStatusEffect status, SyncInfo syncInfo) => throw new NotImplementedException();

    public void AddDurableStatusEffect(StatusEffectDurable durableStatus, SyncInfo syncInfo) => throw new NotImplementedException();

    public void AddStackableStatusEffect(StatusEffectStackable stackable, SyncInfo syncInfo) => throw new NotImplementedException();

    public void AddStatusEffectStackOwner(StatusEffectStackOwner statusEffect, SyncInfo info) => throw new NotImplementedException();

    /// <summary>
    /// Takes the controller ids to be told, where adding takes a SyncInfo.
    /// </summary>
    public void RemoveStatusEffect(BaseStatusEffect status, string[] audiences) => throw new NotImplementedException();

    public void RemoveDurableStatusEffect(StatusEffectDurable durableStatus) => throw new NotImplementedException();

    public void RemoveStackableStatusEffect(StatusEffectStackable stackable) => throw new NotImplementedException();

    public void RemoveStatusEffectStackOwner(StatusEffectStackOwner statusEffect, SyncInfo info) => throw new NotImplementedException();

    public void RemoveAllStatusEffects() => throw new NotImplementedException();

    /// <summary>
    /// Called for each registered entity, whether or not it has an effect of the group, so finding
    /// none is an ordinary case.
    /// </summary>
    public void RemoveAllStatusEffectByGroup(string group) => throw new NotImplementedException();

    public bool HaveStatusEffect(string name) => throw new NotImplementedException();

    /// <summary>
    /// The array goes straight into the answer to MasterJobGetAllStatusEffectsOnEntity, with no
    /// copy made on the way.
    /// </summary>
    public BaseStatusEffect[] GetAllStatusEffect() => throw new NotImplementedException();
}
