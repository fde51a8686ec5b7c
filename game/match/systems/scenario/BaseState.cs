namespace Tarnwick.Match.Systems;

/// <summary>
/// One step of a match. Its work is over when Start ends; End tidies up, also after an error. Its object serves every visit, so Init
/// resets whatever must start fresh.
/// </summary>
public abstract class BaseState : Asset, IChecked
{
    public string Id { get; init; } = "";

    /// <summary>Where the match goes from here; one way is open at a time.</summary>
    public IReadOnlyList<StateData> NextStates { get; init; } = [];

    /// <summary>Seconds to wait between Init and Start.</summary>
    public float breathTime { get; init; }

    /// <summary>Entering the state shows its status on every phone.</summary>
    public bool changeStatus { get; init; }
    public GameStatusTag statusTag { get; init; }
    public string statusMessage { get; init; } = "";

    public virtual Task Init() =>
        changeStatus ? DoJob(new MasterJobChangeStatus(statusTag, statusMessage)) : Task.CompletedTask;

    public virtual Task Start() => Task.CompletedTask;
    public virtual Task End() => Task.CompletedTask;

    /// <summary>Its work is over.</summary>
    public readonly Signal stateDoneEvent = new();

    /// <summary>Writes into the log what it is.</summary>
    public virtual void ShowStateDetails() { }

    protected static Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> job) where TCallback : IMasterJobCallback =>
        MasterJobManager.DoJob(job);

    protected static Task DoJob(IMasterJobArgs job) => MasterJobManager.DoJob(job);

    public virtual IEnumerable<Fault> Faults() => NextStates.Faults(nameof(NextStates));
}
