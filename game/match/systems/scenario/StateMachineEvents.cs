namespace Tarnwick.Match.Systems;

/// <summary>The scenario has changed its state. Raised only on the match server, which has the states themselves.</summary>
public sealed record StateMachineStateChangedEvent(BaseState From, BaseState To) : IMasterWorkerArgs;

/// <summary>The match is in another state. Raised on the server and on every phone.</summary>
public sealed record StateMachineChangeStateEvent(string LastStateId, string LastStateName, string CurrentStateId, string CurrentStateName)
    : IMasterWorkerArgs;
