namespace Tarnwick.Backend;

/// <summary>Keeps the news.</summary>
sealed class MasterWorkerNews : VellMasterWorker
{
    NewsInfo[]? news;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncNewsJob job) => Post("GetNews", Client, job, reply => news = reply.Newses));
        Serve((VellGetNewsesJob _) => new VellGetNewsesJobCallback(news));
        Serve((VellSeenNewsJob job) => Tell("SeenNews", Player, job, job.NewsId));
    }
}
