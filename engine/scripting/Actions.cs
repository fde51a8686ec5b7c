namespace Tarnwick.Engine;

/// <summary>Instructions that an object carries, for others to run. Runs may overlap.</summary>
public class Actions : Component
{
    public InstructionList Instructions { get; init; } = [];

    /// <summary>Runs them; without arguments, their own object is self and target.</summary>
    public Task Run(ScriptArgs? args = null) => Instructions.Run(args ?? new(Object), this);
    public void Start(ScriptArgs? args = null) => Instructions.Start(args ?? new(Object), this);
}

/// <summary>Alternatives that an object carries, for others to run.</summary>
public sealed class Branches : Component
{
    public BranchList Alternatives { get; init; } = [];

    /// <summary>Runs the first whose conditions hold; without arguments, their own object is self and target.</summary>
    public Task Run(ScriptArgs? args = null) => Alternatives.Run(args ?? new(Object), this);
    public void Start(ScriptArgs? args = null) => Alternatives.Start(args ?? new(Object), this);
}
