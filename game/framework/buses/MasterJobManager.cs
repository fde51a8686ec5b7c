namespace Tarnwick.Framework;

/// <summary>What one system asks of another.</summary>
public interface IMasterJobArgs;

/// <summary>A job whose arguments name their answer, so that a wrong pair does not compile.</summary>
public interface IMasterJobArgs<TCallback> : IMasterJobArgs where TCallback : IMasterJobCallback;

public interface IMasterJobCallback;

/// <summary>Brings a job to the one handler of its type. A job that nobody handles is answered with the default result.</summary>
public static class MasterJobManager
{
    static JobTable Jobs => GameProcess.Current.The<JobTable>();

    public static void Init() => Jobs.IsReady = true;

    /// <summary>Registers the handler of a job type. The first one stays, unless its owner is destroyed; a hard link survives the soft clear.</summary>
    public static void SubscriptJob<T, TCallback>(object owner, Func<T, Task<TCallback>> callback, bool hardLink = false)
        where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback
    {
        if (!IsReady()) return;
        var entries = Jobs.Entries;
        if (entries.TryGetValue(typeof(T), out var known) && !known.IsAbandoned) return;
        entries[typeof(T)] = new(owner, callback, hardLink, args => callback((T)args));
    }

    public static void SubscriptJob<T, TCallback>(object owner, Func<T, TCallback> callback, bool hardLink = false)
        where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback =>
        SubscriptJob<T, TCallback>(owner, args => Task.FromResult(callback(args)), hardLink);

    /// <summary>Sends a job. A failing handler fails the caller's await; nothing is queued or locked.</summary>
    public static async Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> args) where TCallback : IMasterJobCallback =>
        IsReady() && Jobs.Entries.TryGetValue(args.GetType(), out var entry)
            ? await (Task<TCallback>)entry.Call(args)
            : default!;

    /// <summary>Removes the handler of a job type, whoever registered it.</summary>
    public static void RemoveSubscriptJob<T>() where T : IMasterJobArgs => Jobs.Entries.Remove(typeof(T));

    /// <summary>Removes what this owner registered and nothing else.</summary>
    public static void RemoveSubscriptJobs(object owner)
    {
        foreach (var (job, entry) in Jobs.Entries.ToArray())
            if (entry.Owner == owner) Jobs.Entries.Remove(job);
    }

    public static void Clear(bool hard)
    {
        foreach (var (job, entry) in Jobs.Entries.ToArray())
            if (hard || !entry.HardLink) Jobs.Entries.Remove(job);
    }

    static bool IsReady()
    {
        if (!Jobs.IsReady) GameProcess.Current.Log.Error("JobManager Not Init", "Init Job manager in Awake");
        return Jobs.IsReady;
    }

    sealed record JobCallback(object Owner, Delegate CallBack, bool HardLink, Func<IMasterJobArgs, Task> Call)
    {
        public bool IsAbandoned => !HardLink && Owner is Component { IsDestroyed: true };
    }

    sealed class JobTable
    {
        public bool IsReady { get; set; }
        public Dictionary<Type, JobCallback> Entries { get; } = [];
    }
}
