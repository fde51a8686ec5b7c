using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Runtime.ExceptionServices;

namespace Tarnwick.Engine;

/// <summary>
/// A running game: a phone, a match server or their equivalent in a test. Holds everything that is process-wide, so that several can run on one thread. It is
/// the synchronisation context of its own work.
/// </summary>
public sealed class GameProcess : SynchronizationContext
{
    readonly Lock gate = new();
    readonly PriorityQueue<Pending, (long Due, long Order)> timers = new();
    readonly List<(Func<bool> Test, Pending Wait)> conditions = [];
    readonly Dictionary<Type, object> owned = [];
    readonly DateTime started;
    List<(SendOrPostCallback Call, object? State)> posted = [], taken = [];
    long timerCount, startTime;
    int outsideCount;
    double framesASecond = 60;

    public GameProcess(string name, DateTime started, int? seed = null)
    {
        Name = name;
        this.started = started;
        Random = seed is { } s ? new Random(s) : new Random();
        Log = new Log(this);
        Scenes = new Scenes(this);
    }

    public GameProcess(string name) : this(name, Clock.Date) { }

    /// <summary>The process whose code is running. The runtime keeps it across awaits.</summary>
    public static new GameProcess Current => SynchronizationContext.Current as GameProcess
        ?? throw new InvalidOperationException("No game process runs here.");

    public string Name { get; }
    public Log Log { get; }
    public Scenes Scenes { get; }
    public Random Random { get; }

    /// <summary>Ticks since the process started.</summary>
    public long Now { get; private set; }

    /// <summary>Seconds since the process started.</summary>
    public double Time => Now / (double)TimeSpan.TicksPerSecond;

    /// <summary>Seconds between this frame and the one before it.</summary>
    public double FrameTime { get; private set; }

    public long Frame { get; private set; }

    /// <summary>The date and time of day where the player is.</summary>
    public DateTime Date => started.AddTicks(Now);

    public double FramesASecond
    {
        get => framesASecond;
        set => framesASecond = Math.Clamp(value, 1, 1000);
    }

    public long StepTicks => (long)(TimeSpan.TicksPerSecond / framesASecond);

    /// <summary>Ends the process after the current frame.</summary>
    public void Quit(int code = 0) => ExitCode ??= code;

    public int? ExitCode { get; private set; }

    /// <summary>Raised after the last frame, to save what must not be lost.</summary>
    public Signal Ended { get; } = new();

    /// <summary>Whether the process waits for a file or a server outside. A clock controlled by hand stands still meanwhile.</summary>
    public bool Busy => Volatile.Read(ref outsideCount) > 0;

    /// <summary>The process's only object of this class, created when first needed.</summary>
    public T The<T>() where T : class, new()
    {
        if (owned.TryGetValue(typeof(T), out var known)) return (T)known;
        var before = SynchronizationContext.Current;
        SetSynchronizationContext(this);
        try
        {
            var made = new T();
            owned[typeof(T)] = made;
            return made;
        }
        catch (TargetInvocationException e) when (e.InnerException is { } fault)
        {
            // The constructor's own error, which callers know.
            ExceptionDispatchInfo.Throw(fault);
            throw;
        }
        finally { SetSynchronizationContext(before); }
    }

    /// <summary>Sets the process's object of this class.</summary>
    public void Use<T>(T it) where T : class => owned[typeof(T)] = it;

    public bool Has<T>([NotNullWhen(true)] out T? it) where T : class =>
        (it = owned.GetValueOrDefault(typeof(T)) as T) is not null;

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (gate) posted.Add((d, state));
    }

    /// <summary>Runs an action in this process. Errors are logged and not passed on.</summary>
    public void Run(Action action)
    {
        var before = SynchronizationContext.Current;
        SetSynchronizationContext(this);
        try { action(); }
        catch (Exception e) { Log.Error(Name, e); }
        finally { SetSynchronizationContext(before); }
    }

    /// <summary>Runs one frame: posted work, waits that are due, starts, updates, conditions, destruction.</summary>
    public void Step(long now)
    {
        if (Frame == 0) startTime = now;
        Pump();
        var passed = Math.Max(0, now - startTime - Now);
        FrameTime = passed / (double)TimeSpan.TicksPerSecond;
        Now += passed;
        Frame++;
        Run(Timers);
        Run(Scenes.Update);
        Run(Conditions);
        Run(Scenes.DestroyQueued);
    }

    /// <summary>Runs work posted by other threads and processes, without advancing time.</summary>
    public void Pump()
    {
        lock (gate)
        {
            if (posted.Count == 0) return;
            (posted, taken) = (taken, posted);
        }
        foreach (var (call, state) in taken) Run(() => call(state));
        taken.Clear();
    }

    /// <summary>When the process has to be stepped next: for its next frame, or for its next wait if no frame is needed.</summary>
    public long NextStep
    {
        get
        {
            var next = startTime + Now + StepTicks;
            lock (gate) if (posted.Count > 0) return next;
            if (conditions.Count > 0 || Scenes.NeedsFrames) return next;
            if (!timers.TryPeek(out _, out var at)) return long.MaxValue;
            var frames = Math.Max(1, (at.Due - Now + StepTicks - 1) / StepTicks);
            return startTime + Now + frames * StepTicks;
        }
    }

    public Task NextFrame(CancellationToken stop = default) => At(Now + 1, stop);
    public Task EndOfFrame(CancellationToken stop = default) => When(static () => true, stop);
    public Task Seconds(double seconds, CancellationToken stop = default) =>
        seconds <= 0 ? Task.CompletedTask : At(Now + (long)(seconds * TimeSpan.TicksPerSecond), stop);
    public Task Until(Func<bool> test, CancellationToken stop = default) => test() ? Task.CompletedTask : When(test, stop);

    /// <summary>Awaits a file, a server or other work outside of the process. A clock controlled by hand waits with it.</summary>
    public async Task<T> Outside<T>(Func<Task<T>> work)
    {
        Interlocked.Increment(ref outsideCount);
        try { return await work(); }
        finally { Interlocked.Decrement(ref outsideCount); }
    }

    public async Task Outside(Func<Task> work)
    {
        Interlocked.Increment(ref outsideCount);
        try { await work(); }
        finally { Interlocked.Decrement(ref outsideCount); }
    }

    Task At(long due, CancellationToken stop)
    {
        var wait = new Pending(stop);
        timers.Enqueue(wait, (due, timerCount++));
        return wait.Task;
    }

    Task When(Func<bool> test, CancellationToken stop)
    {
        var wait = new Pending(stop);
        conditions.Add((test, wait));
        return wait.Task;
    }

    void Timers()
    {
        while (timers.TryPeek(out _, out var at) && at.Due <= Now) timers.Dequeue().Finish();
    }

    void Conditions()
    {
        if (conditions.Count == 0) return;
        foreach (var condition in conditions.ToArray())
            try
            {
                if (!condition.Wait.Task.IsCompleted && !condition.Test()) continue;
                conditions.Remove(condition);
                condition.Wait.Finish();
            }
            catch (Exception e)
            {
                conditions.Remove(condition);
                condition.Wait.Fail(e);
            }
    }

    /// <summary>A wait whose continuation runs immediately when it ends, because the order of messages depends on it.</summary>
    sealed class Pending : TaskCompletionSource
    {
        readonly CancellationTokenRegistration cancel;

        public Pending(CancellationToken stop) =>
            cancel = stop.UnsafeRegister(static (wait, token) => ((Pending)wait!).TrySetCanceled(token), this);

        public void Finish()
        {
            cancel.Unregister();
            TrySetResult();
        }

        public void Fail(Exception e)
        {
            cancel.Unregister();
            TrySetException(e);
        }
    }
}
