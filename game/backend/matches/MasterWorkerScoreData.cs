namespace Tarnwick.Backend;

/// <summary>Knows for what a match gives points and gold.</summary>
sealed class MasterWorkerScoreData : VellMasterWorker
{
    ScoreDataInfo[] scores = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncScoresDataJob job) => Post("GetMatchScoreData", [.. Phone, "version"], job, reply => scores = reply.DataInfos));
        Serve((VellGetScoresDataJob _) => new VellGetScoresDataJobCallback(scores));
    }
}
