namespace Tarnwick.Backend;

/// <summary>Lets the player report others.</summary>
sealed class MasterWorkerReport : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellAddReportJob job) => Post("AddPlayerReport", Player, job));
        Serve((VellGetReportsLeftJob job) => Post("GetRemainingReports", Player, job));
    }
}
