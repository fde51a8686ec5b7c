namespace Tarnwick.Match.Systems;

/// <summary>
/// A step of a match. It is over when Start has ended; End cleans up, even after an error. The same object is used each time the match returns to this state,
/// so Init must reset its data.
/// </summary>
public abstract class BaseState : Asset, IChecked
{
    public string Id { get; init; } = "";

    /// <summary>States that can follow. Only one transition may be open at a time.</summary>
    public IReadOnlyList<StateData> NextStates { get; init; } = [];

    /// <summary>Seconds of pause between Init and Start.</summary>
    public float breathTime { get; init; }

    /// <summary>Whether the state's status is shown on every phone.</summary>
    public bool changeStatus { get; init; }
    public GameStatusTag statusTag { get; init; }
    public string statusMessage { get; init; } = "";

    public virtual Task Init() =>
        changeStatus ? DoJob(new MasterJobChangeStatus(statusTag, statusMessage)) : Task.CompletedTask;

    public virtual Task Start() => Task.CompletedTask;
    public virtual Task End() => Task.CompletedTask;

    /// <summary>Raised when the state is over.</summary>
    public readonly Signal stateDoneEvent = new();

    /// <summary>Logs the state's details.</summary>
    public virtual void ShowStateDetails() { }

    protected static Task<TCallback> DoJob<TCallback>(IMasterJobArgs<TCallback> job) where TCallback : IMasterJobCallback =>
        MasterJobManager.DoJob(job);

    protected static Task DoJob(IMasterJobArgs job) => MasterJobManager.DoJob(job);

    public virtual IEnumerable<Fault> Faults() => NextStates.Faults(nameof(NextStates));
}
