namespace Tarnwick.Backend;

/// <summary>Keeps the texts that explain the game's rules for behaviour.</summary>
sealed class MasterWorkerStaticInfo : VellMasterWorker
{
    StaticInfo? texts;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncStaticInfoJob job) => Post("GetStaticInfo", Player, job, reply => texts = reply.Info));
        Serve((VellGetStaticInfoJob _) => new VellGetStaticInfoJobCallback(texts));
    }
}
