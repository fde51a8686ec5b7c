namespace Tarnwick.Backend;

/// <summary>Knows the newest matches of the player, as far back as somebody looked.</summary>
public sealed class MasterWorkerMatchHistory : VellMasterWorker
{
    MatchInformation[] history = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncMatchHistoryJob job) => Post("GetMatchHistory", Player, job, page => history = page.MatchHistoryInfos));
        Serve((VellGetMatchHistoryJob job) => job.Offset < history.Length
            ? Task.FromResult(new VellGetMatchHistoryJobCallback(true, VellErrorCode.Ok, [.. history.Skip(job.Offset).Take(job.StepCount)]))
            : Post("GetMatchHistory", Player, job, page =>
            {
                // Pages that came out of order would put matches in wrong places.
                if (job.Offset == history.Length) history = [.. history, .. page.MatchHistoryInfos];
            }));
        Serve((VellGetMatchResultJob job) => Post("GetMatchResult", Player, job));
    }
}
