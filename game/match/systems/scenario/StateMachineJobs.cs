namespace Tarnwick.Match.Systems;

/// <summary>Lets the scenario end after the current state; it answers at once.</summary>
public readonly record struct MasterJobEndGame : IMasterJobArgs;

/// <summary>Asks for the current state and the one before it; all empty before the first move.</summary>
public readonly record struct MasterJobGetStateMachineCoreStatus : IMasterJobArgs<MasterJobGetStateMachineCoreStatusCallback>;
public readonly record struct MasterJobGetStateMachineCoreStatusCallback(
    string LastStateId, string LastStateName, string CurrentStateId, string CurrentStateName) : IMasterJobCallback;
