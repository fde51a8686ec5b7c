namespace Tarnwick.Scenes;

// Finding a table with strangers.
public sealed partial class LobbyScene
{
    readonly MasterWorkerLinkMatchMakeHud queueNews = new();
    readonly MasterWorkerMatchMakeHud queue = new(new(), new(), new());

    /// <summary>All places that show the player the price of a seat.</summary>
    readonly List<SeatNote> seats = [];

    readonly MasterWorkerShortage shortage = new(new());

    /// <summary>Lets a button put the player into the queue.</summary>
    void OpenQueue(Button button)
    {
        button.Pressed = () => queue.ButtonClickPlay(checkCurrency: true);
        queue.matchButtons.Add(button);
    }

    void BindQueue()
    {
        queue.Links = [queueNews];
        seats.Add(queue.seat);
        randomMatches.onAddToMatchMakerSuccessEvent.Add(queueNews.AddToMatchMakeSuccessCallback);
        randomMatches.onQueuePlayerCountChangedEvent.Add(queueNews.QueuePlayersCountChangedCallback);
        randomMatches.onQueueCompanyChangedEvent.Add(changed => queue.view.ShowCompany(changed.Outfits));
        randomMatches.onReceivedMessageInQueue.Add(queueNews.QueueMessageReceivedCallback);
        spawner.onServerCreatedEvent.Add(queueNews.ServerCreatedCallback);
        runningMatches.onAgentAddedEvent.Add(_ => queue.WaitIsOver());
        runningMatches.onJoinMatchFailed.Add(queueNews.JoinFailedCallback);
        origin.disconnectEvent.Add(queueNews.DisconnectFromMatchMakerCallback);

        var (promise, ban) = (new CommitmentView(), new BanView());
        ban.buttonWarningLights.Pressed = () => queue.ShowWarningLightInformationView().Detach(queue);
        // The queue's listeners must start before whatever opens the way to it.
        huds.AddRange([new MasterWorkerFilter(), queue, shortage, new MasterWorkerReportModelHud(promise), new MasterWorkerBanHud(ban)]);
        windows.AddRange([queue.view, shortage.View, queue.viewWarningLightsInfo, promise, ban]);
        // The backend gives tips only to players who have signed in.
        if (VellApi.UniqueId.Length == 0) return;
        var tips = new MasterWorkerTipHud(queue.view);
        randomMatches.onAddToMatchMakerSuccessEvent.Add(_ => tips.RunMatchQueueTip());
        randomMatches.onRemoveToMatchMakerSuccessEvent.Add(_ => tips.StopMatchQueueTip());
        huds.Add(tips);
    }
}
