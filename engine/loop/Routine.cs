namespace Tarnwick.Engine;

/// <summary>Work that belongs to a component. When the component is disabled, every wait made through the routine ends, and the work with it.</summary>
public sealed class Routine
{
    readonly GameProcess process = GameProcess.Current;
    readonly CancellationTokenSource stop = new();

    internal Routine() { }

    public bool IsRunning { get; private set; } = true;

    public Task NextFrame() => process.NextFrame(stop.Token);
    public Task Seconds(double seconds) => stop.IsCancellationRequested
        ? Task.FromCanceled(stop.Token)
        : process.Seconds(seconds, stop.Token);
    public Task Until(Func<bool> test) => stop.IsCancellationRequested
        ? Task.FromCanceled(stop.Token)
        : process.Until(test, stop.Token);

    /// <summary>Runs a step now and at each full second, until it returns false.</summary>
    public async Task EachSecond(Func<bool> step)
    {
        // Counts from the start, because small delays in each second would add up.
        var start = process.Time;
        for (var second = 1; step(); second++) await Seconds(start + second - process.Time);
    }

    public void Stop()
    {
        IsRunning = false;
        stop.Cancel();
    }

    internal async Task Run(Func<Routine, Task> work)
    {
        try { await work(this); }
        finally { IsRunning = false; }
    }
}
