namespace Tarnwick.Devtools;

/// <summary>Goes through the actions chosen for a night, without executing them.</summary>
sealed record ExecuteActionsModuleArgs(IReadOnlyList<ActionGroup> ActionGroups, int SortNumber, string ExecutionMethod)
    : IModuleArgs<ExecuteActionsModuleCallback>
{
    public ExecuteActionsModuleArgs(IReadOnlyList<ActionGroup> actionGroups) : this(actionGroups, -1, "All") { }
    public ExecuteActionsModuleArgs(IReadOnlyList<ActionGroup> actionGroups, int sortNumber) : this(actionGroups, sortNumber, "Single") { }

    public IEnumerable<ActionGroup> Visited => ExecutionMethod == "Single" ? ActionGroups.Where(static group => group.SortNumber != 1) : [];
}

readonly record struct ExecuteActionsModuleCallback(bool Success) : IModuleCallback;

sealed class ExecuteActionsModule : BaseModule<ExecuteActionsModuleArgs, ExecuteActionsModuleCallback>
{
    public override Task<ExecuteActionsModuleCallback> Execute(ExecuteActionsModuleArgs iArgs) => Task.FromResult(new ExecuteActionsModuleCallback(true));
}
