namespace Tarnwick.Backend;

/// <summary>Keeps the penalties for reports against the player.</summary>
sealed class MasterWorkerBan : VellMasterWorker
{
    ReportInfo[]? reports;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncLimitsJob job) => Post("GetPlayerLimits", Client, job, reply => reports = reply.ReportsInfo));
        Serve((VellGetLimitsJob _) => new VellGetLimitsJobCallback(reports));
    }
}
