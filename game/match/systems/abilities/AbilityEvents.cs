namespace Tarnwick.Match.Systems;

public sealed record EventAbilityAdded(IEntity Entity, RuntimeAbility RuntimeAbility) : IMasterWorkerArgs;
public sealed record EventAbilityRemoved(IEntity Entity, RuntimeAbility RuntimeAbility) : IMasterWorkerArgs;

/// <summary>A phone's player wants something of his ability.</summary>
public sealed record EventAbilityCommandUse(IEntity Entity, RuntimeAbility RuntimeAbility, string Command, CustomDynamicData[] Data) : IMasterWorkerArgs;

/// <summary>A script has called up the use of an ability.</summary>
public sealed record EventAbilityTriggerCall(IEntity Entity, RuntimeAbility RuntimeAbility, SceneObject Trigger) : IMasterWorkerArgs;
