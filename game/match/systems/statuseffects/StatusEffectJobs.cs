namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobAddDurableStatusEffect(int EntityId, StatusEffectDurable StatusEffectDurable, SyncInfo SyncInfo)
    : IMasterJobArgs;

public readonly record struct MasterJobAddStackableStatusEffect(int EntityId, StatusEffectStackable StatusEffectDurable, SyncInfo SyncInfo)
    : IMasterJobArgs;

/// <summary>Adds an effect to an entity, visible to everybody, with the entity itself as its applier.</summary>
public readonly record struct MasterJobAddStatusEffect(IEntity Entity, string StatusEffectName, string StatusEffectGroup)
    : IMasterJobArgs;

/// <summary>Removes a group of effects from all players; null for effects without a group.</summary>
public readonly record struct MasterJobRemoveAllByGroupStatusEffect(string? Group) : IMasterJobArgs;

public readonly record struct MasterJobGetAllStatusEffectsOnEntity(int EntityId)
    : IMasterJobArgs<MasterJobGetAllStatusEffectsOnEntityCallback>;
public readonly record struct MasterJobGetAllStatusEffectsOnEntityCallback(BaseStatusEffect[] StatusEffects) : IMasterJobCallback;

