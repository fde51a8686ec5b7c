/*
 * Describes the beginning and end of plain, durable, stackable and owner-stacked effects.
 * MasterWorkerStatusEffect announces them for all players, and MasterWorkerLinkStatusEffectNetwork
 * makes one message from each.
 */
namespace Tarnwick.Match.Systems;

// The last value is the audience. At an effect's end it is those who were told of its beginning.

public sealed record StatusEffectAddedEvent(IEntity Entity, BaseStatusEffect Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
/// <summary>
/// The network link copies these target ids into the message as its Audiences.
/// </summary>
public sealed record StatusEffectRemovedEvent(IEntity Entity, BaseStatusEffect Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectDurableAddedEvent(IEntity Entity, StatusEffectDurable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectDurableRemovedEvent(IEntity Entity, StatusEffectDurable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectStackableAddedEvent(IEntity Entity, StatusEffectStackable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
public sealed record StatusEffectStackableRemovedEvent(IEntity Entity, StatusEffectStackable Status, SyncInfo SyncInfo) : IMasterWorkerArgs;
/// <summary>
/// Here and in the matching removal the effect is called StatusEffect, not Status as in the other
/// events.
/// </summary>
public sealed record StatusEffectStackOwnerAddedEvent(IEntity Entity, StatusEffectStackOwner StatusEffect, SyncInfo SyncInfo)
    : IMasterWorkerArgs;
public sealed record StatusEffectStackOwnerRemovedEvent(IEntity Entity, StatusEffectStackOwner StatusEffect, SyncInfo SyncInfo)
    : IMasterWorkerArgs;
