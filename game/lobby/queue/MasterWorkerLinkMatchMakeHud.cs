using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Passes news about the queue and the player's limits to the queue's screen.</summary>
public sealed class MasterWorkerLinkMatchMakeHud : MasterWorkerLink<MasterWorkerMatchMakeHud>
{
    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (PlayerLimitSyncCompletedEvent _) => Worker.PlayerLimitSyncCompleted());
        MasterBroadcast.SubscripBroadcast(this, (BeforeLoadMatchEvent _) => Worker.WaitIsOver());
        MasterBroadcast.SubscripBroadcast(this, (SeatTakenOverEvent _) => Worker.PlaceTakenOver());
        MasterBroadcast.SubscripBroadcast(this, (ProfileChangedEvent profile) => Worker.SetWarningLights(profile.WarningLights));
    }

    public void AddToMatchMakeSuccessCallback(PlayerAddedToMatchMakerSuccessEvent added) =>
        Worker.AddedToMatchMake(added.MapId, added.Deck, added.QueuePrediction, added.FastQueuePrediction).Detach(Worker);

    public void QueuePlayersCountChangedCallback(QueuePlayerCountChangedEvent changed) => Worker.ParticipantChanged(changed.Count);

    public void QueueMessageReceivedCallback(QueueMessageReceivedEvent said) => Worker.ReceivedMessage(
        isSystem: false, Process.Date.ToString("H:mm", CultureInfo.InvariantCulture), said.UniqId, said.DisplayName, said.Message,
        said.UniqId == PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId));

    /// <summary>Tells players of the queue that their place is lost; friends at a table are told there. In any case no match is starting any more.</summary>
    public void DisconnectFromMatchMakerCallback(Balancer.NetworkConnectionDisconnected _)
    {
        if (Way == EnumConnectMatchType.Random) Worker.PlaceLost("QueueLost").Detach(Worker);
        else Worker.SwitchToPLay(instate: true);
    }

    public void JoinFailedCallback(JoinInProgressMatchFailedEvent _) =>
        (Way == EnumConnectMatchType.Reconnect ? Worker.MatchIsOver() : Worker.PlaceLost("TableFailed")).Detach(Worker);

    static EnumConnectMatchType Way => (EnumConnectMatchType)PublicData.Instance.dataHandler.Int(PublicDataKeys.MatchMakerTypeConnection);

    public void ServerCreatedCallback(ServerCreatedEvent _) => Worker.ServerCreated();
}
