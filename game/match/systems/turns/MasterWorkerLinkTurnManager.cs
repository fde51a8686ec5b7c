namespace Tarnwick.Match.Systems;

/// <summary>On a phone, follows the server's turns; on the server, ends a speaker's turn at his wish.</summary>
public sealed class MasterWorkerLinkTurnManager : MasterWorkerLink<MasterWorkerTurnManager>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSetPlayerTurn>(this, message => With(message.ControllerId, player =>
        {
            if (player is not null) Worker.SetTurnData(player, message.Time);
        }, message.EntityId));
        MessageManager.SubscribeReusable<MessageCancelPlayerTurn>(this, message => With(message.ControllerId, Worker.CancelTurn, message.EntityId));
        MessageManager.SubscribeReusable<MessageTurnTimerChanged>(this, message => Worker.SetTimer(message.Timer));
        MessageManager.SubscribeReusable<MessageStartPlayerSpeakingTurn>(this, message => With(message.ControllerId,
            player => Worker.PlayerTurnStart(player, message.ChallengePermission, message.CommunicationActive)));
        MessageManager.SubscribeReusable<MessageEndPlayerSpeakingTurn>(this, message => With(message.ControllerId,
            player => Worker.PlayerTurnEnd(player, message.ChallengePermission)));
        MessageManager.SubscribeReusable<MessageStartTurning>(this, message => Worker.StartTurning(
            message.Tag, message.Title, message.StartControllerId, message.NextControllerId, message.ShowDirection, message.QueueList));
        MessageManager.SubscribeReusable<MessageEndTurning>(this, message => Worker.EndTurning(message.Tag, message.Title));
        MessageManager.SubscribeReusable<MessageDrawPlayerDirection>(this, message => Worker.DrawPlayersDirection(message.QueueList));
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) => Worker.TakeChallenges(dead.ControllerID));
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent told) =>
        {
            Worker.Leavers = [.. told.DisconnectedPlayers.Where(static player => player.Left).Select(static player => player.UniqId)];
            foreach (var leaver in Worker.Leavers) Worker.EndTurnOf(leaver);
        });
    }

    void With(string controllerId, Action<Player?> act, int entityId = -1)
    {
        Find().Detach(this);

        async Task Find() => act((await MasterJobManager.DoJob(new MasterJobGetPlayer(controllerId, entityId))).Player);
    }

    public void EndOwnTurn(Player speaker, CustomDynamicDataHandler data) => Worker.EndTurn(speaker.ConnectionId);
}
