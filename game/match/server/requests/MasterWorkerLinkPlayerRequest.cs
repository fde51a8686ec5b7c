/*
 * Connects MasterWorkerPlayerRequest with the turns to speak, with players' commands and with the
 * network. On the server the start of a turn leads to StartToSpeak and its end resets all
 * requests. A command that answers a request becomes an accept or a reject, while arriving
 * messages either change the worker's requests or are broadcast as events.
 */
namespace Tarnwick.Match.Server;

/// <summary>On the server: brings turns and answers to the requests. On a phone: repeats the server's word.</summary>
public sealed class MasterWorkerLinkPlayerRequest : MasterWorkerLink<MasterWorkerPlayerRequest>
{
    protected override void OnSetup()
    {
        // The flat fields of the message are put together again here: target type and maker ids
        // form the SyncInfo, and missing Data becomes an empty array.
        MessageManager.SubscribeReusable<MessageSetPlayerRequest>(this, message => Worker.SetPlayerRequest(
            message.EntityId, message.ControllerId, message.RequestAcceptor, message.RequestId,
            new(message.SyncTargetType, message.RequestMakerControllerIds), message.Data ?? []).Detach(this));
        MessageManager.SubscribeReusable<MessageActiveChallengeRequest>(this, message =>
            MasterBroadcast.Broadcast(new ActiveChallengeRequestEvent(message.ControllerId, message.NumberOfLegalChallenge, message.Active)).Detach(this));
        MessageManager.SubscribeReusable<MessageRequestAcception>(this, message =>
            MasterBroadcast.Broadcast(new AcceptRequestEvent(message.ControllerId, message.EntityId, false)).Detach(this));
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
        // Other commands are ignored, and so is an answer from anybody but the acceptor it names:
        // when A sends an accept that names B, nothing happens.
        if (name is not (CommandNames.AcceptPlayerRequest or CommandNames.RejectPlayerRequest) || data.Text("RequestAcceptor") != sender) return;
        var answer = name == CommandNames.AcceptPlayerRequest
            ? Worker.AcceptPlayerRequest(data.Int("EntityId"), sender)
            : Worker.RejectPlayerRequest(data.Int("EntityId"), sender);
        answer.Detach(this);
    }
}
