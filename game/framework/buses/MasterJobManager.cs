namespace Tarnwick.Framework;

/// <summary>A job without an answer.</summary>
public interface IMasterJobArgs;

/// <summary>A job whose arguments name their answer, so that a wrong pair does not compile.</summary>
public interface IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback;

public interface IMasterJobCallback;

/// <summary>Brings a job to the one handler of its type. A job that nobody handles is answered with nothing, which is logged once.</summary>
public static class MasterJobManager
{
    /// <summary>The tag under which the log names the jobs that nobody handles.</summary>
    public const string Unanswered = "Unanswered Job";

    static JobTable Jobs => GameProcess.Current.The<JobTable>();

    public static void Init() => Jobs.IsReady = true;

    /// <summary>Registers the handler of a job type. The first one stays for as long as its owner lives.</summary>
    public static void SubscriptJob<T, TCallback>(IOwner owner, Func<T, Task<TCallback>> callback)
        where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback => Add(owner, typeof(T), args => callback((T)args));

    public static void SubscriptJob<T, TCallback>(IOwner owner, Func<T, TCallback> callback)
        where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback => Add(owner, typeof(T), args => Task.FromResult(callback((T)args)));

    public static void SubscriptJob<T>(IOwner owner, Func<T, Task> callback) where T : IMasterJobArgs => Add(owner, typeof(T), args => callback((T)args));

    public static void SubscriptJob<T>(IOwner owner, Action<T> callback) where T : IMasterJobArgs => Add(owner, typeof(T), args =>
    {
        callback((T)args);
        return Task.CompletedTask;
    });

    /// <summary>Registers a handler that takes any job and answers with the task that belongs to it.</summary>
    public static void Add(IOwner owner, Type job, Func<object, Task> call)
    {
        if (!IsReady()) return;
        var entries = Jobs.Entries;
        if (entries.TryGetValue(job, out var known) && !known.Owner.IsDestroyed)
        {
            GameProcess.Current.Log.Warning("Second Job Handler", $"{job.Name} stays with {known.Owner}; {owner} is not asked.");
            return;
        }
        entries[job] = new(owner, call);
    }

    /// <summary>Sends a job. A failing handler fails the caller's await; nothing is queued or locked.</summary>
    public static Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> args) where TCallback : IMasterJobCallback
    {
        // Not async: such a method is compiled anew for each job's answer, and at the start that takes longer than the jobs.
        if (Find(args) is not { } entry) return Task.FromResult(Nothing.Of<TCallback>());
        try { return (Task<TCallback>)entry.Call(args); }
        catch (Exception e) { return Task.FromException<TCallback>(e); }
    }

    public static async Task DoJob(IMasterJobArgs args)
    {
        if (Find(args) is { } entry) await entry.Call(args);
    }

    static JobHandler? Find(object args)
    {
        if (!IsReady()) return null;
        if (Jobs.Entries.TryGetValue(args.GetType(), out var entry) && !entry.Owner.IsDestroyed) return entry;
        if (Jobs.Unanswered.Add(args.GetType())) GameProcess.Current.Log.Info(Unanswered, args.GetType().Name);
        return null;
    }

    /// <summary>Removes the handler of a job type, whoever registered it.</summary>
    public static void RemoveSubscriptJob<T>() => Jobs.Entries.Remove(typeof(T));

    /// <summary>Removes what this owner registered and nothing else.</summary>
    public static void RemoveSubscriptJobs(IOwner owner) => Remove(entry => entry.Owner == owner);

    /// <summary>Forgets all handlers, or those whose owner doesn't outlive his scene.</summary>
    public static void Clear(bool hard) => Remove(entry => hard || !Owners.IsKept(entry.Owner));

    static void Remove(Func<JobHandler, bool> which)
    {
        foreach (var (job, entry) in Jobs.Entries.ToArray())
            if (which(entry)) Jobs.Entries.Remove(job);
    }

    static bool IsReady()
    {
        if (!Jobs.IsReady) GameProcess.Current.Log.Error("JobManager Not Init", "Init Job manager in Awake");
        return Jobs.IsReady;
    }

    sealed record JobHandler(IOwner Owner, Func<object, Task> Call);

    sealed class JobTable
    {
        public bool IsReady { get; set; }
        public Dictionary<Type, JobHandler> Entries { get; } = [];
        public HashSet<Type> Unanswered { get; } = [];
    }
}
