/*
 * Carries a change of a status effect from the worker of one entity through
 * MasterWorkerStatusEffect to its listeners. The same object is passed along the whole way, so the
 * audience chosen at the change reaches the network link.
 */
namespace Tarnwick.Match.Server;

public sealed record StatusEffectAddedEvent(IEntity Entity, BaseStatusEffect Status, SyncInfo SyncInfo) : IMasterWorkerArgs;

// Whoever was told of an effect is told of its end, and nobody else.

public sealed record StatusEffectRemovedEvent(IEntity Entity, BaseStatusEffect Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
/// <summary>
/// Status has the narrower type here, so that listeners can read Duration without a cast.
/// </summary>
public sealed record StatusEffectDurableAddedEvent(IEntity Entity, StatusEffectDurable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectDurableRemovedEvent(IEntity Entity, StatusEffectDurable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectStackableAddedEvent(IEntity Entity, StatusEffectStackable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectStackableRemovedEvent(IEntity Entity, StatusEffectStackable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
/// <summary>
/// The effect is called StatusEffect here, not Status as in the other kinds.
/// </summary>
public sealed record StatusEffectStackOwnerAddedEvent(IEntity Entity, StatusEffectStackOwner StatusEffect, SyncInfo SyncInfo)
    : IMasterWorkerArgs;
public sealed record StatusEffectStackOwnerRemovedEvent(IEntity Entity, StatusEffectStackOwner StatusEffect, SyncInfo SyncInfo)
    : IMasterWorkerArgs;
