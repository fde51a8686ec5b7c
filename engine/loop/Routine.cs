namespace Tarnwick.Engine;

/// <summary>Work that belongs to a component: each wait made through it ends, and the work with it, when the component is disabled.</summary>
public sealed class Routine
{
    readonly GameProcess process = GameProcess.Current;
    readonly CancellationTokenSource stop = new();

    internal Routine() { }

    public bool IsRunning { get; private set; } = true;

    public Task NextFrame() => process.NextFrame(stop.Token);
    public Task EndOfFrame() => process.EndOfFrame(stop.Token);
    public Task Seconds(double seconds) => stop.IsCancellationRequested
        ? Task.FromCanceled(stop.Token)
        : process.Seconds(seconds, stop.Token);
    public Task Until(Func<bool> test) => stop.IsCancellationRequested
        ? Task.FromCanceled(stop.Token)
        : process.Until(test, stop.Token);

    /// <summary>Acts now and at each full second from now on, for as long as the step answers true.</summary>
    public async Task EachSecond(Func<bool> step)
    {
        // By the time of the start: a second more or less a frame would add up.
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
