namespace Tarnwick.Framework;

/// <summary>Conditions that must all hold for one target.</summary>
public sealed class ConditionHandler
{
    readonly List<ICondition> conditions = [];
    readonly CustomDynamicDataHandler variables = new();
    IConditionTarget? target;

    public ConditionHandler(IEnumerable<ICondition> conditions, params IEnumerable<CustomDynamicData> args)
    {
        AddConditions(conditions);
        SetVariables(args);
    }

    public IConditionTarget? Target { init => target = value; }

    /// <summary>The result of the last check.</summary>
    public bool Result { get; private set; } = true;

    public void AddCondition(ICondition condition)
    {
        if (!conditions.Contains(condition)) conditions.Add(condition);
    }

    public void AddConditions(IEnumerable<ICondition> more)
    {
        foreach (var condition in more) AddCondition(condition);
    }

    public void RemoveCondition(ICondition condition) => conditions.Remove(condition);
    public void ClearConditions() => conditions.Clear();
    public void SetTarget(IConditionTarget? newTarget) => target = newTarget;

    public void SetVariables(IEnumerable<CustomDynamicData> args)
    {
        foreach (var arg in args) variables.Add(arg.key, arg.value);
    }

    public async Task<bool> Check() => Result = await OneTimeCheck(conditions, target, variables);

    /// <summary>Checks the conditions once for another target. Isn't awaited; see <see cref="Result"/>.</summary>
    public void Check(IConditionTarget other, IEnumerable<CustomDynamicData> args)
    {
        SetVariables(args);
        CheckOther().Detach(this);

        async Task CheckOther() => Result = await OneTimeCheck(conditions, other, variables);
    }

    /// <summary>Checks the conditions for its own target, and updates <see cref="Result"/> after each one.</summary>
    public void Check(IEnumerable<CustomDynamicData> args)
    {
        if (target is null)
        {
            GameProcess.Current.Log.Info(nameof(ConditionHandler), "Target Not Seted");
            return;
        }
        SetVariables(args);
        CheckEach().Detach(this);

        async Task CheckEach()
        {
            Result = true;
            foreach (var condition in conditions.ToArray())
            {
                Result = await condition.CheckCondition(target, variables);
                if (!Result) return;
            }
        }
    }

    /// <summary>Checks conditions in order up to the first that fails. Without any, the result is true.</summary>
    public static async Task<bool> OneTimeCheck(IEnumerable<ICondition>? conditions, IConditionTarget? target, CustomDynamicDataHandler variables)
    {
        foreach (var condition in conditions?.ToArray() ?? [])
            if (!await condition.CheckCondition(target, variables)) return false;
        return true;
    }
}
