namespace Tarnwick.Scenes;

// The way to a table with strangers.
public sealed partial class LobbyScene
{
    /// <summary>Sits the player down with whoever else wants to play.</summary>
    System.Action? play;

    void BindQueue()
    {
        var link = new MasterWorkerLinkMatchMakeHud();
        var queue = new MasterWorkerMatchMakeHud { view = new(), viewNotGold = new(), viewWarningLightsInfo = new(), Links = [link] };
        randomMatches.onAddToMatchMakerSuccessEvent.Add(link.AddToMatchMakeSuccessCallback);
        randomMatches.onQueuePlayerCountChangedEvent.Add(link.QueuePlayersCountChangedCallback);
        randomMatches.onReceivedMessageInQueue.Add(link.QueueMessageReceivedCallback);
        spawner.onServerCreatedEvent.Add(link.ServerCreatedCallback);
        runningMatches.onJoinMatchFailed.Add(link.JoinFailedCallback);
        origin.disconnectEvent.Add(link.DisconnectFromMatchMakerCallback);
        play = () => queue.ButtonClickPlay(checkCurrency: true);

        var limits = new MasterWorkerReportModelHud { commitmentView = new() };
        // What opens the ways to a table comes after whoever waits for it.
        var bans = new MasterWorkerBanHud { view = new() };
        huds.AddRange([new MasterWorkerFilter(), queue, limits, bans]);
        windows.AddRange([queue.view, queue.viewNotGold, queue.viewWarningLightsInfo, limits.commitmentView, bans.view]);
    }
}
