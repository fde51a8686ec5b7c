namespace Tarnwick.Match.Systems;

/// <summary>On the server, passes turns and players' answers on to the requests; on a phone, follows the server.</summary>
public sealed class MasterWorkerLinkPlayerRequest : MasterWorkerLink<MasterWorkerPlayerRequest>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSetPlayerRequest>(this, message => Worker.SetPlayerRequest(
            message.EntityId, message.ControllerId, message.RequestAcceptor, message.RequestId,
            new(message.SyncTargetType, message.RequestMakerControllerIds), message.Data ?? []).Detach(this));
        MessageManager.SubscribeReusable<MessageActiveChallengeRequest>(this, message =>
            MasterBroadcast.Broadcast(new ActiveChallengeRequestEvent(message.ControllerId, message.NumberOfLegalChallenge, message.Active)).Detach(this));
        MessageManager.SubscribeReusable<MessageRequestAcception>(this, message =>
            MasterBroadcast.Broadcast(new AcceptRequestEvent(message.ControllerId, message.EntityId, message.RequestId, false, SyncInfo.Everybody)).Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) =>
        {
            if (Worker.IsServer) Worker.EndOffers();
        });
        MessageManager.SubscribeReusable<MessageRemovePlayerRequest>(this, message => Worker.RemoveRequest(message.RequestMakerControllerId));
    }

    public void StartTurnToSpeakCallback(TurnSpeakPlayerStartEvent turn)
    {
        if (Worker.IsServer) Worker.StartToSpeak(turn.EntityId, turn.ControllerId, turn.ChallengePermission, turn.ChallengeData).Detach(this);
    }

    public void EndTurnToSpeakCallback(TurnSpeakPlayerEndEvent turn)
    {
        if (Worker.IsServer) Worker.EndSpeech().Detach(this);
    }

    public Task Accept(Player acceptor, CustomDynamicDataHandler data) =>
        Worker.AcceptPlayerRequest(data.Int("EntityId"), acceptor.ConnectionId, [.. data.data]);
    public Task Reject(Player acceptor, CustomDynamicDataHandler data) =>
        Worker.RejectPlayerRequest(data.Int("EntityId"), acceptor.ConnectionId, [.. data.data]);

    /// <summary>Sends a player's request to another living one. He can't offer to negotiate, because accepting that changes the other's role.</summary>
    public async Task Ask(Player maker, CustomDynamicDataHandler data)
    {
        var acceptor = data.Text("AcceptorId");
        if (acceptor == maker.ConnectionId || (await MasterJobManager.DoJob(new MasterJobIsPlayerDead(acceptor))).IsDead) return;
        switch (data.Find("RequestId")?.value.intValue)
        {
            case PlayerRequestsData.PLAYER_REQUEST_CHALLENGE:
                await MasterWorkerLinkSpeakingManager.Ask(maker);
                break;
            case PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE or PlayerRequestsData.PLAYER_REQUEST_DUAL:
                await Worker.SetPlayerRequest(maker.EntityId, maker.ConnectionId, acceptor, data.Int("RequestId"), SyncInfo.Of(data), []);
                break;
        }
    }
}
