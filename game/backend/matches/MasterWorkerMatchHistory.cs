namespace Tarnwick.Backend;

/// <summary>Keeps the player's newest matches, as many as were loaded.</summary>
sealed class MasterWorkerMatchHistory : VellMasterWorker
{
    MatchInformation[] history = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncMatchHistoryJob job) => Post("GetMatchHistory", Player, job, page => history = page.MatchHistoryInfos));
        Serve((VellFetchMatchHistoryJob job) => Post("GetMatchHistory", Player, job, page =>
        {
            // Only the next page is added, or the matches would be in the wrong order.
            if (job.Offset == history.Length) history = [.. history, .. page.MatchHistoryInfos];
        }));
        Serve(async (VellGetMatchHistoryJob job) =>
        {
            if (job.Offset < history.Length)
                return new VellGetMatchHistoryJobCallback(true, VellErrorCode.Ok, [.. history.Skip(job.Offset).Take(job.StepCount)]);
            var page = await VellApi.FetchMatchHistory(job.Offset, job.StepCount);
            return new(page.Success, page.ErrorCode, page.MatchHistoryInfos);
        });
        Serve((VellGetMatchResultJob job) => Post("GetMatchResult", Player, job));
    }
}
