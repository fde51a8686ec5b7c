namespace Tarnwick.Engine;

/// <summary>What to do if something holds; without conditions it always does.</summary>
public sealed class Branch
{
    public ConditionList If { get; init; } = [];
    public InstructionList Then { get; init; } = [];
}

/// <summary>Alternatives: the first whose conditions hold runs, and no other.</summary>
public sealed class BranchList : List<Branch>, IScript
{
    public Task Run(ScriptArgs args, ScriptRun run) =>
        Find(branch => branch.If.Check(args))?.Then.Run(args, run) ?? Task.CompletedTask;
}
