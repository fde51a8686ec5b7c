namespace Tarnwick.Match.Systems;

public sealed record EventAbilityAdded(IEntity Entity, RuntimeAbility RuntimeAbility) : IMasterWorkerArgs;
public sealed record EventAbilityRemoved(IEntity Entity, RuntimeAbility RuntimeAbility) : IMasterWorkerArgs;

/// <summary>Raised on a phone whose player wants to use or reset his ability.</summary>
public sealed record EventAbilityCommandUse(IEntity Entity, RuntimeAbility RuntimeAbility, string Command, CustomDynamicData[] Data) : IMasterWorkerArgs;

/// <summary>The server has granted the use of an ability, which may be aimed at somebody.</summary>
public sealed record EventAbilityUsed(IEntity Entity, RuntimeAbility RuntimeAbility, string TargetId) : IMasterWorkerArgs;

/// <summary>A script asks for what follows from the use of an ability.</summary>
public sealed record EventAbilityTriggerCall(IEntity Entity, RuntimeAbility RuntimeAbility, SceneObject Trigger) : IMasterWorkerArgs;
