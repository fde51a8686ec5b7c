namespace Tarnwick.Backend;

/// <summary>Keeps the table of scores and gold for a match.</summary>
sealed class MasterWorkerScoreData : VellMasterWorker
{
    ScoreDataInfo[]? scores;
    MatchRankData[]? ranks;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncScoresDataJob job) => Post("GetMatchScoreData", [.. Phone, "version"], job, reply => scores = reply.DataInfos));
        Serve((VellGetScoresDataJob _) => new VellGetScoresDataJobCallback(scores is not null, scores ?? []));
        Serve((VellSyncMatchRankDataJob job) => Post("GetMatchRankData", [], job, reply => ranks = reply.Data));
        Serve((VellGetMatchRankDataJob _) => ranks is null
            ? new VellGetMatchRankDataJobCallback(false, VellErrorCode.OperationFailed, []) : new(true, VellErrorCode.Ok, ranks));
    }
}
