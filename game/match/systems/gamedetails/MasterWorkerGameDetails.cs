namespace Tarnwick.Match.Systems;

/// <summary>Events that happen at most once in a match.</summary>
public enum GameDetailsTag { Negotiate }

/// <summary>Records that an event has happened.</summary>
public readonly record struct MasterJobSetDetail(GameDetailsTag Tag) : IMasterJobArgs<MasterJobSetDetailCallback>;
public readonly record struct MasterJobSetDetailCallback(bool Result) : IMasterJobCallback;

public readonly record struct MasterJobHasDetail(GameDetailsTag Tag) : IMasterJobArgs<MasterJobHasDetailCallback>;
public readonly record struct MasterJobHasDetailCallback(bool Result) : IMasterJobCallback;

public sealed class MasterWorkerGameDetails : MasterWorkerAsync
{
    readonly HashSet<GameDetailsTag> details = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSetDetail job) =>
        {
            details.Add(job.Tag);
            return new MasterJobSetDetailCallback(true);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobHasDetail job) => new MasterJobHasDetailCallback(details.Contains(job.Tag)));
        return Task.CompletedTask;
    }
}
