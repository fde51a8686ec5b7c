namespace Tarnwick.Match.Systems;

/// <summary>Executes the night's waiting actions of one order.</summary>
public readonly record struct MasterJobExecuteActionsInOrder(int Order) : IMasterJobArgs<MasterJobExecuteActionsInOrderCallback>;
public readonly record struct MasterJobExecuteActionsInOrderCallback(bool Success, int Count, string[] ExecutedActions)
    : IMasterJobCallback;

/// <summary>Executes what a team does together: the mafia's shot.</summary>
public readonly record struct MasterJobExecuteTeamActions(TeamNames Team) : IMasterJobArgs;

/// <summary>Takes an action from a role entity; it fails when the entity has none of that name.</summary>
public readonly record struct MasterJobRemoveActionFromWorker(string ControllerId, int EntityId, string ActionId)
    : IMasterJobArgs<MasterJobRemoveActionFromWorkerCallback>;
public readonly record struct MasterJobRemoveActionFromWorkerCallback(bool Success) : IMasterJobCallback;
