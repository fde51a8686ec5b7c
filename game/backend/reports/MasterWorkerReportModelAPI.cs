namespace Tarnwick.Backend;

/// <summary>Asks what reports have taken from somebody, and carries his promise to do better.</summary>
sealed class MasterWorkerReportModelAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetEntityLimitReportJobsJob job) => Post("GetEntityLimits", Player, job));
        Serve((VellPlayerViolationCommitmentJob job) => Post("PlayerCommitment", Player, job));
    }
}
