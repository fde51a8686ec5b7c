namespace Tarnwick.Match.Systems;

// Raised on the match server.

public sealed record ActionAddedEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

/// <summary>A player has withdrawn his action.</summary>
public sealed record ActionRemovedEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

/// <summary>The rules have cancelled an action because of another one.</summary>
public sealed record ActionCanceledEvent(ActionHolder ActionHolder) : IMasterWorkerArgs;

public sealed record ActionExecutedEvent(string ActionName, string ExecutorControllerId, string TargetControllerId) : IMasterWorkerArgs;

public sealed record ActionsExecutedEvent(ActionGroup[] ActionGroups) : IMasterWorkerArgs;

// Raised on the server and on the phone of the player concerned.

/// <summary>Tells a player whom he can't choose for an action, or that he can't use it now.</summary>
/// <param name="Data">What his phone sent with the question.</param>
public sealed record ActionSelectEvent(
    int ExecutorEntityId, string ExecutorControllerId, string[] IgnoreList, string ActionName, bool CanExecute, CustomDynamicData[] Data) : IMasterWorkerArgs;

/// <summary>The action was accepted and will be carried out later.</summary>
public sealed record ActionAddedSuccessfullyEvent(
    int ExecutorEntityId, string ExecutorControllerId, int TargetEntityId, string TargetControllerId, string ActionName) : IMasterWorkerArgs;

/// <summary>The match server has cancelled the player's action.</summary>
public sealed record ActionCanceledSuccessfullyEvent(string ActionId) : IMasterWorkerArgs;

public sealed record HighlightActionEvent(string ActionId) : IMasterWorkerArgs;

/// <summary>Shows or hides a player's action buttons.</summary>
public sealed record ChangePlayerAbilityActivation(string ControllerId, bool Activation, bool HandShow) : IMasterWorkerArgs;

public sealed record OnNewActionAddedToPlayerEvent(IEntity Entity, BaseAction Action) : IMasterWorkerArgs;
public sealed record OnActionRemovedFromPlayerEvent(IEntity Entity, BaseAction Action) : IMasterWorkerArgs;

/// <summary>All actions of a role.</summary>
public sealed record OnSyncActionsForWorker(IEntity Entity, BaseAction[] Actions) : IMasterWorkerArgs;
