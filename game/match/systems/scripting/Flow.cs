namespace Tarnwick.Match.Systems;

/// <summary>Runs its instructions if all conditions hold; otherwise it can end the list that it is in.</summary>
public sealed class InstructionCheckConditionSelfAction : Instruction
{
    public Getter<bool> m_ContinueAfterFalse { get; init; } = true;
    public required ConditionList m_Conditions { get; init; }
    public InstructionList m_Actions { get; init; } = [];

    public override string Title => m_Conditions switch
    {
        [] => "(none)",
        [var only] => $"Check {only}",
        _ => $"Check {m_Conditions.Count} Conditions",
    };

    protected override Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_Conditions.Check(args)) return m_Actions.Run(args, run);
        if (!m_ContinueAfterFalse.Get(args)) run.EndList();
        return Task.CompletedTask;
    }
}

/// <summary>
/// Runs its instructions for each element of a list, which may grow meanwhile. If the element is an object, it becomes the target; a destroyed one leaves no
/// target. A failure for one element doesn't stop the others.
/// </summary>
public sealed class InstructionLoopListSelfAction(Getter<ListVariables?> list, InstructionList actions) : Instruction
{
    public override string Title => $"Loop {list}";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (list.Get(args) is not { } items) return;
        var own = new ScriptArgs(args.Self, null);
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is SceneObject or null) own.Target = items[i] as SceneObject;
            await actions.Run(own, run).IgnoreErrors();
        }
    }
}

/// <summary>Runs the script stored in one of an object's variables. Its errors don't stop this script.</summary>
public sealed class InstructorRunTriggerAbilityAction(Getter<SceneObject?> trigger, Getter<string> name) : Instruction
{
    public override string Title => $"Run {name} of {trigger}";

    protected override Task Run(ScriptArgs args, ScriptRun run) =>
        trigger.Variable<SceneObject?>(name).Get(args)?.Get<Actions>()?.Run(new(trigger.Get(args))).IgnoreErrors() ?? Task.CompletedTask;
}

/// <summary>True with a probability in percent; drawn anew each time.</summary>
public sealed class InstructionSetBoolChancePercent(Getter<double> percent) : Getter<bool>
{
    protected override bool Read(ScriptArgs args) => GameProcess.Current.Random.NextDouble() * 100 < percent.Get(args);
    public override string ToString() => percent.ToString();
}

public sealed class ConditionCheckIsEvenNumber(Getter<double> number) : Condition
{
    protected override bool Run(ScriptArgs args) => number.GetInt(args) % 2 == 0;
}

/// <summary>A number times a ratio.</summary>
public sealed class GetDecimalCustomMathPercentage(Getter<double> number, Getter<double>? ratio = null) : Getter<double>
{
    readonly Getter<double> ratio = ratio ?? 0.75;
    protected override double Read(ScriptArgs args) => number.Get(args) * (float)ratio.Get(args);
}
