namespace Tarnwick.Backend;

/// <summary>Knows where what the backend doesn't serve itself is to be found.</summary>
sealed class MasterWorkerLink : VellMasterWorker
{
    LinkInfo[] links = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncLinkJob job) => Post("GetInGameLinks", Client, job, reply => links = reply.LinkInfos));
        Serve((VellGetLinksJob _) => new VellGetLinksJobCallback(links));
        // A login waits for them: the social client, which is told of it later, finds its server here.
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) => (Task)VellApi.SyncLinks());
    }
}
