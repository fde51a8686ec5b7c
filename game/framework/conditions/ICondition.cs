namespace Tarnwick.Framework;

/// <summary>The target of a condition.</summary>
public interface IConditionTarget;

/// <summary>A yes or no that may take its time.</summary>
public interface ICondition
{
    string Name { get; }
    Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler);
}

/// <summary>A condition that authored data can name.</summary>
public abstract class ConditionObject : Asset, ICondition
{
    public abstract Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler);
}
