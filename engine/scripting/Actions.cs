namespace Tarnwick.Engine;

/// <summary>Instructions that an object carries, for others to run. Runs may overlap.</summary>
public class Actions : Component
{
    public InstructionList Instructions { get; init; } = [];

    public Task Run(ScriptArgs args) => Instructions.Run(args, this);
    public void Start(ScriptArgs args) => Instructions.Start(args, this);
}
