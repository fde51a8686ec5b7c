namespace Tarnwick.Match.Systems;

/// <summary>The scenario has moved on; only the match server knows the states themselves.</summary>
public sealed record StateMachineStateChangedEvent(BaseState From, BaseState To) : IMasterWorkerArgs;

/// <summary>The match is in another state, as the server and every phone know it.</summary>
public sealed record StateMachineChangeStateEvent(string LastStateId, string LastStateName, string CurrentStateId, string CurrentStateName)
    : IMasterWorkerArgs;
