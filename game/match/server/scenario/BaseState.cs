namespace Tarnwick.Match.Server;

/// <summary>One step of a match. Its object serves every visit, so Init resets whatever must start fresh.</summary>
public abstract class BaseState : Asset
{
    public string Id { get; init; } = "";

    /// <summary>Seconds to wait between Init and Start.</summary>
    public float breathTime { get; init; }

    /// <summary>Entering the state shows its status on every phone.</summary>
    public bool changeStatus { get; init; }
    public GameStatusTag statusTag { get; init; }
    public string statusMessage { get; init; } = "";

    /// <summary>The state's work is over; the match may go on.</summary>
    public bool done { get; protected set; }

    public virtual async Task Init()
    {
        done = false;
        if (changeStatus) await MasterJobManager.DoJob(new MasterJobChangeStatus(statusTag, statusMessage));
    }

    /// <summary>Does the work, or begins it.</summary>
    public virtual Task Start() => Task.CompletedTask;

    /// <summary>Tidies up after the work is done.</summary>
    public virtual Task End() => Task.CompletedTask;
}
