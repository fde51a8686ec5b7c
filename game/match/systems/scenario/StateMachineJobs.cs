namespace Tarnwick.Match.Systems;

/// <summary>Ends the scenario after the current state. The answer comes at once.</summary>
public readonly record struct MasterJobEndGame : IMasterJobArgs;

/// <summary>Whether the match goes from state to state by itself, or only by hand.</summary>
public enum ControllType { Manual, Auto }

/// <summary>Stops the match before its next state, or lets it go on by itself.</summary>
public readonly record struct MasterJobControlStates(ControllType Controlling) : IMasterJobArgs;

/// <summary>Lets a stopped match enter its next state. It stops again after that.</summary>
public readonly record struct MasterJobGoToNextState : IMasterJobArgs;

/// <summary>Pauses the match after the current state, or ends the pause with a countdown.</summary>
public readonly record struct MasterJobTogglePause : IMasterJobArgs;

/// <summary>Asks for the current and the previous state; both are empty before the first transition.</summary>
public readonly record struct MasterJobGetStateMachineCoreStatus : IMasterJobArgs<MasterJobGetStateMachineCoreStatusCallback>;
public readonly record struct MasterJobGetStateMachineCoreStatusCallback(
    string LastStateId, string LastStateName, string CurrentStateId, string CurrentStateName) : IMasterJobCallback;

/// <summary>Restarts the scenario from its first state.</summary>
public readonly record struct MasterJobInitStateMachine : IMasterJobArgs<MasterJobInitStateMachineCallback>;
public readonly record struct MasterJobInitStateMachineCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the current state itself; null after the end of the match.</summary>
public readonly record struct MasterJobGetCurrentState : IMasterJobArgs<MasterJobGetCurrentStateCallback>;
public readonly record struct MasterJobGetCurrentStateCallback(BaseState? State) : IMasterJobCallback;
