namespace Tarnwick.Backend;

/// <summary>Knows the tips for those who wait.</summary>
sealed class MasterWorkerTipAPI : VellMasterWorker
{
    TipsDetail? tips;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncTipsJob job) => Post("GetTips", Player, job, reply => tips = reply.TipsDetail));
        Serve((VellGetTipsJob _) => new VellGetTipsJobCallback(tips));
    }
}
