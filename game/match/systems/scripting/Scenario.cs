namespace Tarnwick.Match.Systems;

/// <summary>A state of the match that runs a script. Scripts read the present state in the variable "State".</summary>
[NotInFiles]
public sealed class ScriptedState : BaseState
{
    static readonly Getter<SceneObject?> core = new GetGameObjectGetCoreVariables();

    public required InstructionList Instructions { get; init; }

    public override Task Init()
    {
        core.Get(new())?.Names()?.Set(ConditionIsStateEqualTo.STATE_KEY, Name);
        return base.Init();
    }

    public override async Task Start()
    {
        // Errors are logged with the name of the script's object.
        var script = new SceneObject(Name) { Components = [new Actions { Instructions = Instructions }] };
        GameProcess.Current.Scenes.Active!.Add(script);
        try { await script.Get<Actions>()!.Run(new(core.Get(new()))); }
        finally { script.Destroy(); }
    }

    /// <summary>Ends the match if no state follows.</summary>
    public override Task End() => NextStates is [] ? DoJob(new MasterJobEndGame()) : Task.CompletedTask;

    public override IEnumerable<Fault> Faults() => NextStates is [] ? [] : base.Faults();
}

/// <summary>A script's condition as a condition of the scenario.</summary>
[NotInFiles]
public sealed class ScriptedWay(Condition condition) : ScenarioCondition
{
    internal override object Question => condition;
    protected override Task<bool> Ask() => Task.FromResult(condition.Check(new(new GetGameObjectGetCoreVariables().Get(new()))));

    /// <summary>A transition to a state, open while all conditions hold.</summary>
    public static StateData If(string state, params Condition[] conditions) =>
        new(state) { Conditions = [.. conditions.Select(static condition => new ScriptedWay(condition))] };

    /// <summary>A transition to a state, open while the condition doesn't hold.</summary>
    public static StateData Unless(string state, Condition condition) => new(state) { Conditions = [new ScriptedWay(condition) { not = true }] };

    public override string ToString() => condition.ToString();
}

public sealed class ConditionIsStateEqualTo(Getter<string> state) : Condition
{
    public const string STATE_KEY = "State";

    public override string Summary => $"Is State = {state}";
    protected override bool Run(ScriptArgs args) =>
        new GetGameObjectGetCoreVariables().Get(args).Names() is { } core && core.Exists(STATE_KEY) && core.Get<string>(STATE_KEY) == state.Get(args);
}

/// <summary>Sets the state's title on every phone.</summary>
public sealed class InstructionSetStateTitle(Getter<string> title) : Instruction
{
    protected override void Run(ScriptArgs args) => new GetGameObjectGetCoreVariables().Get(args).Names()?.Set("State-Title", title.Get(args));
}

/// <summary>Whether something has interrupted the course of the match.</summary>
public class ConditionIsIntrupt : Condition
{
    protected override bool Run(ScriptArgs args) => new GetGameObjectGetCoreVariables().Get(args).Names()?.Get<bool>("Intrupt") == true;
}

public sealed class ConditionIsIntruptTag(Getter<string> tag) : ConditionIsIntrupt
{
    protected override bool Run(ScriptArgs args) =>
        base.Run(args) && new GetGameObjectGetCoreVariables().Get(args).Names()!.Get<string>("Intrupt-Tag") == tag.Get(args);
}

/// <summary>Creates an object that interrupts the match, with who caused it and why.</summary>
public sealed class InstructionCreateIntruptGameObject : Instruction
{
    public required Template m_IntruptObject { get; init; }
    public required Getter<string> m_InstanceId { get; init; }
    public required Getter<string> m_IntruptTag { get; init; }
    public required Getter<SceneObject?> m_Intruptor { get; init; }

    protected override void Run(ScriptArgs args)
    {
        if (m_Intruptor.Get(args) is not { } intruptor || m_IntruptObject.Copy().Names() is not { } names) return;
        names["Instance-Id"] = m_InstanceId.Get(args);
        names["Tag"] = m_IntruptTag.Get(args);
        names["Intruptor"] = intruptor;
    }
}

/// <summary>Whether this script runs on the match server. Phones run some scripts, too.</summary>
public sealed class ConditionIsServer : Condition
{
    protected override bool Run(ScriptArgs args) => MatchSystem.Find<MasterWorkerNetworkManager>()?.IsServer == true;
}
