namespace Tarnwick.Backend;

/// <summary>Knows what was taken from the player, and for which reports.</summary>
sealed class MasterWorkerBan : VellMasterWorker
{
    ReportInfo[]? reports;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncLimitsJob job) => Post("GetPlayerLimits", Client, job, reply => reports = reply.ReportsInfo));
        Serve((VellGetLimitsJob _) => new VellGetLimitsJobCallback(reports));
    }
}
