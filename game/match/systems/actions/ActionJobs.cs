namespace Tarnwick.Match.Systems;

/// <summary>Carries out the chosen actions of one pass of the night.</summary>
public readonly record struct MasterJobExecuteActionsInOrder(int Order) : IMasterJobArgs<MasterJobExecuteActionsInOrderCallback>;
public readonly record struct MasterJobExecuteActionsInOrderCallback(string[] ExecutedActions) : IMasterJobCallback;

/// <summary>Carries out a team's common action: the Mafia's shot.</summary>
public readonly record struct MasterJobExecuteTeamActions(TeamNames Team) : IMasterJobArgs;

/// <summary>Removes an action from a role entity; fails if the entity doesn't have it.</summary>
public readonly record struct MasterJobRemoveActionFromWorker(string ControllerId, int EntityId, string ActionId)
    : IMasterJobArgs<MasterJobRemoveActionFromWorkerCallback>;
public readonly record struct MasterJobRemoveActionFromWorkerCallback(bool Success) : IMasterJobCallback;

/// <summary>Shows or hides a player's action buttons.</summary>
public readonly record struct MasterJobSetAbilityActivation(string ControllerId, bool Activation, bool HandShow) : IMasterJobArgs;

public readonly record struct MasterJobAddNewActionToWorker(string ControllerId, int EntityId, string ActionId)
    : IMasterJobArgs<MasterJobAddNewActionToWorkerCallback>;
public readonly record struct MasterJobAddNewActionToWorkerCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the first action of this name chosen tonight, for any target or a certain one.</summary>
public readonly record struct MasterJobGetActionFromActionList(string ActionName, string? TargetId = null)
    : IMasterJobArgs<MasterJobGetActionFromActionListCallback>;
public readonly record struct MasterJobGetActionFromActionListCallback(ActionHolder? Action) : IMasterJobCallback;

public readonly record struct MasterJobHighlightAction(string ActionId) : IMasterJobArgs;

/// <summary>Cancels all actions chosen by the Mafia.</summary>
public readonly record struct MasterJobRemoveMafiasActions : IMasterJobArgs;

/// <summary>Asks for an entity's actions.</summary>
public readonly record struct MasterJobGetWorkerAction(int EntityId) : IMasterJobArgs<MasterJobGetWorkerActionCallback>;
public readonly record struct MasterJobGetWorkerActionCallback(WorkerAction? WorkerAction) : IMasterJobCallback;

/// <summary>Carries out all chosen actions except the Mafia's shots, and clears them. The answer lists them.</summary>
public readonly record struct MasterJobExecuteActions : IMasterJobArgs<MasterJobExecuteActionsCallback>;
public readonly record struct MasterJobExecuteActionsCallback(ActionGroup[] ActionGroups) : IMasterJobCallback;
