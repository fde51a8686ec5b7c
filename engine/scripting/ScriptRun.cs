namespace Tarnwick.Engine;

/// <summary>Something that runs as a script: a list of instructions or of branches.</summary>
public interface IScript
{
    /// <summary>Runs it as part of a script that runs already.</summary>
    Task Run(ScriptArgs args, ScriptRun run);
}

/// <summary>
/// One run of one list, as its instructions see it. The run belongs to a component: when that is destroyed, whatever an
/// instruction waits for, the run is over. Being disabled doesn't end it, since scripts switch their own objects off and on.
/// </summary>
public sealed class ScriptRun
{
    readonly GameProcess process = GameProcess.Current;
    readonly CancellationToken stop;
    readonly ScriptRun? outer;
    Instruction? present;

    internal ScriptRun(Component owner, ScriptRun? outer = null) => (Owner, stop, this.outer) = (owner, owner.Life, outer);

    public Component Owner { get; }

    internal bool IsListEnded { get; private set; }

    /// <summary>The list ends after the instruction that calls this; lists around it go on.</summary>
    public void EndList() => IsListEnded = true;

    public Task NextFrame() => process.NextFrame(stop);
    public Task Seconds(double seconds) => process.Seconds(seconds, stop);
    public Task Until(Func<bool> test) => process.Until(test, stop);

    internal ScriptRun Inner() => new(Owner, this);

    /// <summary>What it does now, behind the instructions of which that is a part.</summary>
    string Line => outer?.present is null ? $"{present}" : $"{outer.Line} > {present}";

    internal async Task Do(Instruction instruction, ScriptArgs args)
    {
        stop.ThrowIfCancellationRequested();
        present = instruction;
        var work = Task.CompletedTask;
        try
        {
            work = instruction.Run(args, this);
            await work.WaitAsync(stop);
        }
        catch (OperationCanceledException) when (stop.IsCancellationRequested)
        {
            work.Detach(Owner);
            throw;
        }
        catch (OperationCanceledException e) when (e.InnerException is not TimeoutException)
        {
            // What it waited for is gone. This script's owner may be about to go too: it must not act in the middle of that.
            await NextFrame();
        }
        catch (Exception e) when (e is not ScriptException)
        {
            process.Log.Error(Owner.ToString(), $"\"{Line}\" failed{(args.Target is { } target ? $" for {target}" : "")}: {e}");
            throw new ScriptException($"\"{Line}\" of {Owner} failed: {e.Message}", e);
        }
    }
}

/// <summary>An instruction failed and ended its list. The log knows it already.</summary>
public sealed class ScriptException(string message, Exception cause) : Exception(message, cause);

public static class ScriptExtensions
{
    /// <summary>Runs a script that belongs to a component. It ends early, and without an error, when that is destroyed.</summary>
    public static async Task Run(this IScript script, ScriptArgs args, Component owner)
    {
        if (owner.IsDestroyed) return;
        try { await script.Run(args, new ScriptRun(owner)); }
        catch (OperationCanceledException) when (owner.IsDestroyed)
        {
            // Whoever awaits this may be about to be destroyed too, and must not act in the middle of it.
            await Wait.NextFrame();
        }
    }

    /// <summary>Runs a script that nobody awaits.</summary>
    public static void Start(this IScript script, ScriptArgs args, Component owner) => script.Run(args, owner).DetachScript(owner);

    /// <summary>Awaits a script whose errors end nothing but itself. The log knows them already.</summary>
    public static async Task Apart(this Task run)
    {
        try { await run; }
        catch (ScriptException) { }
    }

    internal static void DetachScript(this Task run, Component owner) => run.Apart().Detach(owner);
}
