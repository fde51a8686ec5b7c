namespace Tarnwick.Framework;

/// <summary>A job without an answer.</summary>
public interface IMasterJobArgs;

/// <summary>A job whose arguments name the type of its answer, so that a wrong pair doesn't compile.</summary>
public interface IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback;

public interface IMasterJobCallback;

/// <summary>Passes a job to the only handler for its type. Without a handler, the answer is empty, which is logged once.</summary>
public static class MasterJobManager
{
    /// <summary>Log tag for jobs without a handler.</summary>
    public const string Unanswered = "Unanswered Job";

    static JobTable Jobs => GameProcess.Current.The<JobTable>();

    public static void Init() => Jobs.IsReady = true;

    /// <summary>Registers the handler for a type of job. The first one stays as long as its owner lives.</summary>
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

    /// <summary>Registers a handler that takes any job and returns the task with its answer.</summary>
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

    /// <summary>Runs a job. An error in the handler reaches the caller; nothing is queued or locked.</summary>
    public static Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> args) where TCallback : IMasterJobCallback
    {
        // Not async: such a method would be compiled again for each type of answer, which takes longer at the start than the jobs themselves.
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

    /// <summary>Removes the handler for a type of job, whoever has registered it.</summary>
    public static void RemoveSubscriptJob<T>() => Jobs.Entries.Remove(typeof(T));

    /// <summary>Removes only this owner's handlers.</summary>
    public static void RemoveSubscriptJobs(IOwner owner) => Remove(entry => entry.Owner == owner);

    /// <summary>Removes all handlers, or only those that end with their scene.</summary>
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
