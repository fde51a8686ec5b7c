namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobAddDurableStatusEffect(int EntityId, StatusEffectDurable StatusEffectDurable, SyncInfo SyncInfo)
    : IMasterJobArgs;

public readonly record struct MasterJobAddStackableStatusEffect(int EntityId, StatusEffectStackable StatusEffectDurable, SyncInfo SyncInfo)
    : IMasterJobArgs;

/// <summary>Marks an entity in its own name, for everybody to see.</summary>
public readonly record struct MasterJobAddStatusEffect(IEntity Entity, string StatusEffectName, string StatusEffectGroup)
    : IMasterJobArgs;

/// <summary>Clears a group of effects on all players; without one, those that belong to none.</summary>
public readonly record struct MasterJobRemoveAllByGroupStatusEffect(string? Group) : IMasterJobArgs;

public readonly record struct MasterJobGetAllStatusEffectsOnEntity(int EntityId)
    : IMasterJobArgs<MasterJobGetAllStatusEffectsOnEntityCallback>;
public readonly record struct MasterJobGetAllStatusEffectsOnEntityCallback(BaseStatusEffect[] StatusEffects) : IMasterJobCallback;

