namespace Tarnwick.Match.Systems;

/// <summary>Lets the scenario end after the current state; it answers at once.</summary>
public readonly record struct MasterJobEndGame : IMasterJobArgs;

/// <summary>Who moves a match on from one state to the next: the match itself, or somebody by hand.</summary>
public enum ControllType { Manual, Auto }

/// <summary>Holds the match before its next state, or lets it go on by itself.</summary>
public readonly record struct MasterJobControlStates(ControllType Controlling) : IMasterJobArgs;

/// <summary>Sends a held match on to its next state, before which it is held again.</summary>
public readonly record struct MasterJobGoToNextState : IMasterJobArgs;

/// <summary>Asks for the current state and the one before it; all empty before the first move.</summary>
public readonly record struct MasterJobGetStateMachineCoreStatus : IMasterJobArgs<MasterJobGetStateMachineCoreStatusCallback>;
public readonly record struct MasterJobGetStateMachineCoreStatusCallback(
    string LastStateId, string LastStateName, string CurrentStateId, string CurrentStateName) : IMasterJobCallback;

/// <summary>Enters the first state once more.</summary>
public readonly record struct MasterJobInitStateMachine : IMasterJobArgs<MasterJobInitStateMachineCallback>;
public readonly record struct MasterJobInitStateMachineCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the current state itself; none once the match is over.</summary>
public readonly record struct MasterJobGetCurrentState : IMasterJobArgs<MasterJobGetCurrentStateCallback>;
public readonly record struct MasterJobGetCurrentStateCallback(BaseState? State) : IMasterJobCallback;
