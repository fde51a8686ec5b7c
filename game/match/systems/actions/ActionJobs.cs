namespace Tarnwick.Match.Systems;

/// <summary>Executes the night's waiting actions of one order.</summary>
public readonly record struct MasterJobExecuteActionsInOrder(int Order) : IMasterJobArgs<MasterJobExecuteActionsInOrderCallback>;
public readonly record struct MasterJobExecuteActionsInOrderCallback(string[] ExecutedActions) : IMasterJobCallback;

/// <summary>Executes what a team does together: the mafia's shot.</summary>
public readonly record struct MasterJobExecuteTeamActions(TeamNames Team) : IMasterJobArgs;

/// <summary>Takes an action from a role entity; it fails when the entity has none of that name.</summary>
public readonly record struct MasterJobRemoveActionFromWorker(string ControllerId, int EntityId, string ActionId)
    : IMasterJobArgs<MasterJobRemoveActionFromWorkerCallback>;
public readonly record struct MasterJobRemoveActionFromWorkerCallback(bool Success) : IMasterJobCallback;

/// <summary>Opens or closes a player's action buttons.</summary>
public readonly record struct MasterJobSetAbilityActivation(string ControllerId, bool Activation, bool HandShow) : IMasterJobArgs;

public readonly record struct MasterJobAddNewActionToWorker(string ControllerId, int EntityId, string ActionId)
    : IMasterJobArgs<MasterJobAddNewActionToWorkerCallback>;
public readonly record struct MasterJobAddNewActionToWorkerCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the first action of a name that was chosen tonight, whomever it is for or for one player.</summary>
public readonly record struct MasterJobGetActionFromActionList(string ActionName, string? TargetId = null) : IMasterJobArgs<MasterJobGetActionFromActionListCallback>;
public readonly record struct MasterJobGetActionFromActionListCallback(ActionHolder? Action) : IMasterJobCallback;

public readonly record struct MasterJobHighlightAction(string ActionId) : IMasterJobArgs;

/// <summary>Withdraws all that the Mafia has chosen.</summary>
public readonly record struct MasterJobRemoveMafiasActions : IMasterJobArgs;

/// <summary>Asks what an entity can do.</summary>
public readonly record struct MasterJobGetWorkerAction(int EntityId) : IMasterJobArgs<MasterJobGetWorkerActionCallback>;
public readonly record struct MasterJobGetWorkerActionCallback(WorkerAction? WorkerAction) : IMasterJobCallback;

/// <summary>Does all that waits, but for the Mafia's shots, and begins anew. The answer tells what was chosen.</summary>
public readonly record struct MasterJobExecuteActions : IMasterJobArgs<MasterJobExecuteActionsCallback>;
public readonly record struct MasterJobExecuteActionsCallback(ActionGroup[] ActionGroups) : IMasterJobCallback;
