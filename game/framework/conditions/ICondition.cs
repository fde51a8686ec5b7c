namespace Tarnwick.Framework;

/// <summary>The target of a condition.</summary>
public interface IConditionTarget;

/// <summary>A yes-or-no question that may take time to answer.</summary>
public interface ICondition
{
    string Name { get; }
    Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler);
}

/// <summary>A condition that data files can name.</summary>
public abstract class ConditionObject : Asset, ICondition
{
    public abstract Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler);
}
