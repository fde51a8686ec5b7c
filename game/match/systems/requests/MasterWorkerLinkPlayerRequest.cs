namespace Tarnwick.Match.Systems;

/// <summary>On the server: brings turns and answers to the requests. On a phone: repeats the server's word.</summary>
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
            MasterBroadcast.Broadcast(new AcceptRequestEvent(message.ControllerId, message.EntityId, false, SyncInfo.Everybody)).Detach(this));
        MessageManager.SubscribeReusable<MessageRemovePlayerRequest>(this, message => Worker.RemoveRequest(message.RequestMakerControllerId));
    }

    public void StartTurnToSpeakCallback(TurnSpeakPlayerStartEvent turn)
    {
        if (Worker.IsServer) Worker.StartToSpeak(turn.EntityId, turn.ControllerId, turn.ChallengePermission, turn.ChallengeData).Detach(this);
    }

    public void EndTurnToSpeakCallback(TurnSpeakPlayerEndEvent turn)
    {
        if (Worker.IsServer) Worker.ResetAllRequests().Detach(this);
    }

    public void CommandReceivedCallback(CommandEvent received)
    {
        var (name, data, sender) = received.Command;
        var holder = data.Int("EntityId");
        var obeyed = name switch
        {
            CommandNames.SetPlayerRequest when data.Text("ControllerId") == sender => Ask(sender, holder, data),
            CommandNames.AcceptPlayerRequest when data.Text("RequestAcceptor") == sender => Worker.AcceptPlayerRequest(holder, sender),
            CommandNames.RejectPlayerRequest when data.Text("RequestAcceptor") == sender => Worker.RejectPlayerRequest(holder, sender),
            _ => Task.CompletedTask,
        };
        obeyed.Detach(this);
    }

    /// <summary>A living player asks something of another one. He cannot ask to negotiate: whoever accepts that changes his role.</summary>
    async Task Ask(string maker, int holder, CustomDynamicDataHandler data)
    {
        var acceptor = data.Text("AcceptorId");
        if (acceptor == maker || await IsDead(maker) || await IsDead(acceptor)) return;
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(maker))).Player?.EntityId != holder) return;
        switch (data.Find("RequestId")?.value.intValue)
        {
            case PlayerRequestsData.PLAYER_REQUEST_CHALLENGE:
                await MasterWorkerLinkSpeakingManager.Ask(maker);
                break;
            case PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE or PlayerRequestsData.PLAYER_REQUEST_DUAL:
                var audience = new SyncInfo((SyncTargetType)data.Int("SyncType"), [data.Text("SyncTarget")]);
                await Worker.SetPlayerRequest(holder, maker, acceptor, data.Int("RequestId"), audience, []);
                break;
        }
    }

    static async Task<bool> IsDead(string id) => (await MasterJobManager.DoJob(new MasterJobIsPlayerDead(id))).IsDead;
}
