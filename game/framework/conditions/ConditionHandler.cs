namespace Tarnwick.Framework;

/// <summary>Conditions that must all hold for one target.</summary>
public sealed class ConditionHandler
{
    readonly ICondition[] conditions;
    readonly CustomDynamicDataHandler variables = new();

    public ConditionHandler(IEnumerable<ICondition> conditions, params IEnumerable<CustomDynamicData> args)
    {
        this.conditions = [.. conditions.Distinct()];
        foreach (var arg in args) variables.Add(arg.key, arg.value);
    }

    public IConditionTarget? Target { get; init; }

    /// <summary>Asks one condition after the other, and none after the first that does not hold. With no condition at all, it holds.</summary>
    public async Task<bool> Check()
    {
        foreach (var condition in conditions)
            if (!await condition.CheckCondition(Target, variables)) return false;
        return true;
    }
}
