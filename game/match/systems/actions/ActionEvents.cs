namespace Tarnwick.Match.Systems;

// The match server.

public sealed record ActionAddedEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

/// <summary>Somebody has withdrawn his action.</summary>
public sealed record ActionRemovedEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

/// <summary>The rules have taken a choice back because of another one.</summary>
public sealed record ActionCanceledEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

public sealed record ActionExecutedEvent(string ActionName, string ExecutorControllerId, string TargetControllerId) : IMasterWorkerArgs;

public sealed record ActionsExecutedEvent(ActionGroup[] ActionGroups) : IMasterWorkerArgs;

// The server and the phone of the player concerned.

/// <summary>Whom a player may not choose for an action, or that he can't use it now.</summary>
public sealed record ActionSelectEvent(
    int ExecutorEntityId, string ExecutorControllerId, string[] IgnoreList, string ActionName, bool CanExecute) : IMasterWorkerArgs;

/// <summary>His choice waits for its turn.</summary>
public sealed record ActionAddedSuccessfullyEvent(
    int ExecutorEntityId, string ExecutorControllerId, int TargetEntityId, string TargetControllerId, string ActionName) : IMasterWorkerArgs;

/// <summary>The match server has taken his choice back.</summary>
public sealed record ActionCanceledSuccessfullyEvent(string ActionId) : IMasterWorkerArgs;

public sealed record HighlightActionEvent(string ActionId) : IMasterWorkerArgs;

/// <summary>A player's buttons open or close.</summary>
public sealed record ChangePlayerAbilityActivation(string ControllerId, bool Activation, bool HandShow) : IMasterWorkerArgs;

public sealed record OnNewActionAddedToPlayerEvent(IEntity Entity, BaseAction Action) : IMasterWorkerArgs;
public sealed record OnActionRemovedFromPlayerEvent(IEntity Entity, BaseAction Action) : IMasterWorkerArgs;

/// <summary>All that somebody can do.</summary>
public sealed record OnSyncActionsForWorker(IEntity Entity, BaseAction[] Actions) : IMasterWorkerArgs;
