namespace Tarnwick.Engine;

/// <summary>Instructions with conditions. Without conditions they always run.</summary>
public sealed class Branch
{
    public ConditionList If { get; init; } = [];
    public InstructionList Then { get; init; } = [];
}

/// <summary>Runs only the first branch whose conditions hold.</summary>
public sealed class BranchList : List<Branch>, IScript
{
    public Task Run(ScriptArgs args, ScriptRun run) =>
        Find(branch => branch.If.Check(args))?.Then.Run(args, run) ?? Task.CompletedTask;
}
