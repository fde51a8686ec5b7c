namespace Tarnwick.Engine;

/// <summary>
/// One step of a script. What acts at once overrides <see cref="Run(ScriptArgs)"/>, what takes time or runs lists of its own
/// the other one. An instruction that misses what it needs does nothing.
/// </summary>
public abstract class Instruction
{
    /// <summary>What errors call it.</summary>
    public virtual string Title => GetType().InWords();

    protected virtual void Run(ScriptArgs args) { }

    protected internal virtual Task Run(ScriptArgs args, ScriptRun run)
    {
        Run(args);
        return Task.CompletedTask;
    }

    public sealed override string ToString() => Title;
}

/// <summary>Instructions that run one after another, each awaited.</summary>
public sealed class InstructionList : List<Instruction>, IScript
{
    public async Task Run(ScriptArgs args, ScriptRun run)
    {
        var own = run.Inner();
        for (var i = 0; i < Count && !own.IsListEnded; i++) await own.Do(this[i], args);
    }
}
