namespace Tarnwick.Match.Server;

/// <summary>A way out of a state, open when all of its conditions hold.</summary>
public sealed record StateData(IReadOnlyList<ConditionObject> ConditionObjects, int StateIndex);

/// <summary>A place in a scenario. Exactly one of its ways out may be open.</summary>
public sealed record StateInfo(BaseState state, IReadOnlyList<StateData> NextStates);
