namespace Tarnwick.Backend;

/// <summary>Keeps the links to other web pages and services.</summary>
sealed class MasterWorkerLink : VellMasterWorker
{
    LinkInfo[] links = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncLinkJob job) => Post("GetInGameLinks", Client, job, reply => links = reply.LinkInfos));
        Serve((VellGetLinksJob _) => new VellGetLinksJobCallback(links));
        // The sign-in waits for the links, so that the lobby has them from the beginning.
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) => (Task)VellApi.SyncLinks());
    }
}
