using System.Diagnostics;

namespace Tarnwick.Engine;

/// <summary>Runs one process in real time.</summary>
public static class Clock
{
    [System.Diagnostics.CodeAnalysis.SuppressMessage("ApiDesign", "RS0030", Justification = "Here the machine's date enters.")]
    public static DateTime Date => DateTime.Now;

    /// <summary>Only for work outside of any process.</summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("ApiDesign", "RS0030", Justification = "No process's time is meant.")]
    public static Task Pause(TimeSpan time, CancellationToken stop) => Task.Delay(time, stop);

    /// <summary>
    /// Steps the process until it quits. <paramref name="idle"/> waits for the milliseconds that are left of each frame. It is called at least once a frame, so
    /// that even a slow process is drawn and gets input.
    /// </summary>
    /// <param name="watch">The process's time, for an owner who sometimes has to step it himself.</param>
    public static int Drive(GameProcess process, Action<int>? idle = null, Stopwatch? watch = null)
    {
        idle ??= Thread.Sleep;
        watch ??= new();
        watch.Start();
        var next = 0L;
        while (process.ExitCode is null)
        {
            var now = watch.Elapsed.Ticks;
            process.Step(now);
            // After a long frame, continues from now instead of catching up.
            next = Math.Max(next + process.StepTicks, now);
            do idle((int)Math.Max(0, Math.Ceiling((next - watch.Elapsed.Ticks) / (double)TimeSpan.TicksPerMillisecond)));
            while (watch.Elapsed.Ticks < next);
        }
        // Closes all scenes, so that connections end at once instead of by a timeout.
        process.Run(process.Scenes.Close);
        process.Run(process.Ended.Raise);
        return process.ExitCode.Value;
    }
}

/// <summary>Time controlled by hand: steps any number of processes in the order in which they are due, and skips frames that nobody needs.</summary>
public sealed class HandClock
{
    readonly List<GameProcess> processes = [];

    public long Now { get; private set; }

    public double Time => Now / (double)TimeSpan.TicksPerSecond;

    public void Add(GameProcess process)
    {
        processes.Add(process);
        process.Step(Now);
    }

    public void Remove(GameProcess process) => processes.Remove(process);

    public void Run(double seconds) => Until(static () => false, seconds);

    /// <summary>Runs until the condition holds; false if it didn't within the limit.</summary>
    public bool Until(Func<bool> test, double seconds)
    {
        var passed = Pass(test, seconds);
        // Processes that were skipped must know the present time when a test uses them next.
        foreach (var process in processes)
            if (process.ExitCode is null && process.NextStep > Now + process.StepTicks) process.Step(Now);
        return passed;
    }

    bool Pass(Func<bool> test, double seconds)
    {
        var end = Now + (long)(seconds * TimeSpan.TicksPerSecond);
        while (!test())
        {
            WaitForOutside();
            GameProcess? first = null;
            var due = long.MaxValue;
            foreach (var process in processes)
                if (process.ExitCode is null && process.NextStep is var next && next < due) (first, due) = (process, next);
            if (first is null || due > end)
            {
                Now = Math.Max(Now, end);
                return test();
            }
            Now = Math.Max(Now, due);
            first.Step(Now);
        }
        return true;
    }

    void WaitForOutside()
    {
        foreach (var process in processes)
            while (process.Busy)
            {
                process.Pump();
                Thread.Yield();
            }
    }
}
