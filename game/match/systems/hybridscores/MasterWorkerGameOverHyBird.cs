namespace Tarnwick.Match.Systems;

/// <summary>Publishes the result of a scripted match.</summary>
public sealed class MasterWorkerGameOverHyBird : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<EventGameOverHyBirdSynced> eventGameOverSynced = new();

    public void SyncGameOverInfo(PlayerHyBirdData[] players, PlayerHyBirdData[] watchMen, GameOverHyBirdData match) =>
        eventGameOverSynced.Announce(new(players, watchMen, match));
}

/// <summary>Takes the result from the match server on a phone.</summary>
public sealed class MasterWorkerLinkGameOverHyBird : MasterWorkerLink<MasterWorkerGameOverHyBird>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageGameOverHyBird>(this, told =>
        Worker.SyncGameOverInfo(told.PlayerData, told.WatchManData, told.GameOverHyBirdData));
}

/// <summary>Tells every phone the result, also one that returns later.</summary>
public sealed class MasterWorkerLinkGameOverHyBirdNetwork : MatchNews
{
    MessageGameOverHyBird? result;

    public void SyncedCallBack(EventGameOverHyBirdSynced over) => TellAll(result = new()
    {
        PlayerData = over.PlayersHyBirdData, WatchManData = over.WatchMenData, GameOverHyBirdData = over.GameOverHyBirdData,
    });

    public override Task BringUpToDate(Player player)
    {
        if (result is not null) Tell(player.ConnectionId, result);
        return Task.CompletedTask;
    }
}
