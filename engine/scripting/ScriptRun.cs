namespace Tarnwick.Engine;

/// <summary>A list of instructions or branches.</summary>
public interface IScript
{
    /// <summary>Runs as part of a script that is already running.</summary>
    Task Run(ScriptArgs args, ScriptRun run);
}

/// <summary>
/// A run of a list, as its instructions see it. It belongs to a component and ends when that is destroyed, even during a wait. Disabling the component
/// doesn't end it, because scripts switch their own objects off and on.
/// </summary>
public sealed class ScriptRun
{
    readonly GameProcess process = GameProcess.Current;
    readonly CancellationToken stop;
    readonly ScriptRun? outer;
    Instruction? running;

    internal ScriptRun(Component owner, ScriptRun? outer = null) => (Owner, stop, this.outer) = (owner, owner.Life, outer);

    public Component Owner { get; }

    internal bool IsListEnded { get; private set; }

    /// <summary>Ends the list after the current instruction. Surrounding lists go on.</summary>
    public void EndList() => IsListEnded = true;

    public Task NextFrame() => process.NextFrame(stop);
    public Task Seconds(double seconds) => process.Seconds(seconds, stop);
    public Task Until(Func<bool> test) => process.Until(test, stop);

    internal ScriptRun Inner() => new(Owner, this);

    /// <summary>The current instruction, after those that contain it.</summary>
    string Line => outer?.running is null ? $"{running}" : $"{outer.Line} > {running}";

    internal async Task Do(Instruction instruction, ScriptArgs args)
    {
        stop.ThrowIfCancellationRequested();
        running = instruction;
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
            // The object that it waited for is gone, and this script's owner may be about to be destroyed, too. It must not act before that.
            await NextFrame();
        }
        catch (Exception e) when (e is not ScriptException)
        {
            process.Log.Error(Owner.ToString(), $"\"{Line}\" failed{(args.Target is { } target ? $" for {target}" : "")}: {e}");
            throw new ScriptException($"\"{Line}\" of {Owner} failed: {e.Message}", e);
        }
    }
}

/// <summary>An instruction failed and ended its list. The error is already logged.</summary>
public sealed class ScriptException(string message, Exception cause) : Exception(message, cause);

public static class ScriptExtensions
{
    /// <summary>Runs a script for a component. If the component is destroyed, the script ends early without an error.</summary>
    public static async Task Run(this IScript script, ScriptArgs args, Component owner)
    {
        if (owner.IsDestroyed) return;
        try { await script.Run(args, new ScriptRun(owner)); }
        catch (OperationCanceledException) when (owner.IsDestroyed)
        {
            // The caller may be about to be destroyed, too, and must not act before that.
            await Wait.NextFrame();
        }
    }

    /// <summary>Runs a script without awaiting it.</summary>
    public static void Start(this IScript script, ScriptArgs args, Component owner) => script.Run(args, owner).DetachScript(owner);

    /// <summary>Awaits a script and ignores its errors, which are already logged.</summary>
    public static async Task IgnoreErrors(this Task run)
    {
        try { await run; }
        catch (ScriptException) { }
    }

    internal static void DetachScript(this Task run, Component owner) => run.IgnoreErrors().Detach(owner);
}
