namespace Tarnwick.Engine;

/// <summary>
/// A step of a script. Override <see cref="Run(ScriptArgs)"/> for steps that end at once, and the other method for those that wait or run other instructions. A
/// step does nothing if something that it needs is missing.
/// </summary>
public abstract class Instruction
{
    /// <summary>Names the instruction in error messages.</summary>
    public virtual string Title => GetType().InWords();

    protected virtual void Run(ScriptArgs args) { }

    protected internal virtual Task Run(ScriptArgs args, ScriptRun run)
    {
        Run(args);
        return Task.CompletedTask;
    }

    public sealed override string ToString() => Title;
}

/// <summary>Instructions that run one after another. Each is awaited.</summary>
public sealed class InstructionList : List<Instruction>, IScript
{
    public async Task Run(ScriptArgs args, ScriptRun run)
    {
        var own = run.Inner();
        for (var i = 0; i < Count && !own.IsListEnded; i++) await own.Do(this[i], args);
    }
}
