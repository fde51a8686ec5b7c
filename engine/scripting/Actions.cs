namespace Tarnwick.Engine;

/// <summary>Instructions on an object, run by others. Several runs may overlap.</summary>
public class Actions : Component
{
    public InstructionList Instructions { get; init; } = [];

    /// <summary>Without arguments, the object itself is self and target.</summary>
    public Task Run(ScriptArgs? args = null) => Instructions.Run(args ?? new(Object), this);
    public void Start(ScriptArgs? args = null) => Instructions.Start(args ?? new(Object), this);
}
