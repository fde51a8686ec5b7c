namespace Tarnwick.Match.Systems;

/// <summary>An action that somebody has chosen for this night.</summary>
public sealed record ActionHolder(
    string ActionName, string CostName, int CostValue, string ExecutorCid, int Executor, string TargetCid, int Target,
    int ExecutionOrder, bool OneTarget, CustomDynamicData[] Variables)
{
    /// <summary>Its turn has come, whether or not it did anything.</summary>
    public bool Executed { get; set; }
}

/// <summary>The entity that a condition is asked about.</summary>
public sealed record EntityConditionTarget(IEntity Entity) : IConditionTarget;
