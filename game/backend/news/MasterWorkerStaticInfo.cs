namespace Tarnwick.Backend;

/// <summary>Knows the texts that explain the house rules.</summary>
sealed class MasterWorkerStaticInfo : VellMasterWorker
{
    StaticInfo? texts;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncStaticInfoJob job) => Post("GetStaticInfo", Player, job, reply => texts = reply.Info));
        Serve((VellGetStaticInfoJob _) => new VellGetStaticInfoJobCallback(texts));
    }
}
