namespace Tarnwick.Engine;

/// <summary>Instructions on an object, run by others. Several runs may overlap.</summary>
public class Actions : Component
{
    public InstructionList Instructions { get; init; } = [];

    /// <summary>Without arguments, the object itself is self and target.</summary>
    public Task Run(ScriptArgs? args = null) => Instructions.Run(args ?? new(Object), this);
    public void Start(ScriptArgs? args = null) => Instructions.Start(args ?? new(Object), this);
}

/// <summary>Branches on an object, run by others.</summary>
public sealed class Branches : Component
{
    public BranchList Alternatives { get; init; } = [];

    /// <summary>Runs the first branch whose conditions hold. Without arguments, the object itself is self and target.</summary>
    public Task Run(ScriptArgs? args = null) => Alternatives.Run(args ?? new(Object), this);
    public void Start(ScriptArgs? args = null) => Alternatives.Start(args ?? new(Object), this);
}
