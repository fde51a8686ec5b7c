namespace Tarnwick.Lobby;

/// <summary>Shows the news when the player enters the lobby, and tells the backend what he did with them.</summary>
public sealed class MasterWorkerNewsHud : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        ShowNews().Detach(this);
        return Task.CompletedTask;
    }

    async Task ShowNews()
    {
        // Without an answer, the old news are shown.
        await VellApi.SyncNews();
        foreach (var news in await VellApi.GetNewses() ?? [])
            if (news is { Type: NewsType.Force } or { Type: NewsType.Necessary, Seen: false }) Show(news).Detach(this);
    }

    async Task Show(NewsInfo news)
    {
        var picture = await DownloadExt.GetRemoteSprite(news.NewsImageUrl);
        await Later.WhenFree(this);
        // News wait while the player is in the queue.
        while (!IsDestroyed && (await MasterJobManager.DoJob(new MasterJobIsPlayerInMatchQueue())).InMatchQueue)
        {
            await Wait.Seconds(1);
            await Later.WhenFree(this);
        }
        if (IsDestroyed) return;
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "News", PopupGroupName.News, BackgroundButton: false,
            [() => Open(news).Detach(this), () => VellApi.SeenNews(news.NewsId, "Reject").Detach(this)], RImages: [picture]));
    }

    static async Task Open(NewsInfo news)
    {
        switch (news.BehaviorType)
        {
            case NewsBehaviorType.Url: MasterWorkerGlobalLink.Open(news.BehaviorData); break;
            case NewsBehaviorType.MenuNavigate: await MasterJobManager.DoJob(new MasterJobGoGoGuider(news.BehaviorData)); break;
            default: throw new InvalidOperationException($"The news have the unknown behaviour {news.BehaviorType}.");
        }
        await VellApi.SeenNews(news.NewsId, "Open");
    }
}
