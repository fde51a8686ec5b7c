namespace Tarnwick.Backend;

/// <summary>Loads a player's penalties, and sends his promise to follow the rules.</summary>
sealed class MasterWorkerReportModelAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetEntityLimitReportJobsJob job) => Post("GetEntityLimits", Player, job));
        Serve((VellPlayerViolationCommitmentJob job) => Post("PlayerCommitment", Player, job));
    }
}
