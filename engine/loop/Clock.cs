using System.Diagnostics;

namespace Tarnwick.Engine;

/// <summary>Drives one process by the machine's time.</summary>
public static class Clock
{
    [System.Diagnostics.CodeAnalysis.SuppressMessage("ApiDesign", "RS0030", Justification = "Here the machine's date enters.")]
    public static DateTime Date => DateTime.Now;

    /// <summary>Only for work that goes on outside of every process.</summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("ApiDesign", "RS0030", Justification = "No process's time is meant.")]
    public static Task Pause(TimeSpan time, CancellationToken stop) => Task.Delay(time, stop);

    /// <summary>
    /// Steps the process until it quits; <paramref name="idle"/> passes the milliseconds that are left of each frame.
    /// It is called at least once a frame, so that a process that has become slow is still seen and touched.
    /// </summary>
    public static int Drive(GameProcess process, Action<int>? idle = null)
    {
        idle ??= Thread.Sleep;
        var watch = Stopwatch.StartNew();
        var next = 0L;
        while (process.ExitCode is null)
        {
            var now = watch.Elapsed.Ticks;
            process.Step(now);
            // After a long frame the beat starts anew instead of hurrying to catch up.
            next = Math.Max(next + process.StepTicks, now);
            do idle((int)Math.Max(0, Math.Ceiling((next - watch.Elapsed.Ticks) / (double)TimeSpan.TicksPerMillisecond)));
            while (watch.Elapsed.Ticks < next);
        }
        // What lives says goodbye, so that the other side of a connection need not wait for its silence to be noticed.
        process.Run(process.Scenes.Close);
        process.Run(process.Ended.Raise);
        return process.ExitCode.Value;
    }
}

/// <summary>Time moved by hand: steps any number of processes, whichever is due first, and leaps over frames that nobody asks for.</summary>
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

    /// <summary>Lets time pass until the test holds; false when it did not within the limit.</summary>
    public bool Until(Func<bool> test, double seconds)
    {
        var passed = Pass(test, seconds);
        // Who slept through it must know the time when a test speaks to it next.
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
