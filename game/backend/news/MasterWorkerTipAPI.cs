namespace Tarnwick.Backend;

/// <summary>Keeps the tips shown in the queue.</summary>
sealed class MasterWorkerTipAPI : VellMasterWorker
{
    TipsDetail? tips;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncTipsJob job) => Post("GetTips", Player, job, reply => tips = reply.TipsDetail));
        Serve((VellGetTipsJob _) => new VellGetTipsJobCallback(tips));
    }
}
