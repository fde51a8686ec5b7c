namespace Tarnwick.Backend;

/// <summary>Sends the player's reports about others.</summary>
sealed class MasterWorkerReport : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellAddReportJob job) => Tell("AddPlayerReport", Player, job, $"{job}", isAwaited: true));
        Serve(static (VellJobGetOwnReceivedReports _) => new VellJobGetOwnReceivedReportsCallback(true, VellErrorCode.Ok, "", null));
        MasterJobManager.SubscriptJob(this, static (VellSyncReportJob _) => { });
        Serve((VellGetReportsLeftJob job) => Post("GetRemainingReports", Player, job));
    }
}
