namespace Tarnwick.Lobby;

/// <summary>
/// Stands for talk from phone to phone, of which there is no service: whoever wants to join is refused. It takes the place of
/// <see cref="MasterWorkerGlobalCommunication"/>, never one beside it.
/// </summary>
public sealed class MasterWorkerGlobalCommunicationWebRtc : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GlobalCommunicationLoggedOutEvent> onLoggedOutEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalLoginAndJoinChannel _) =>
        {
            ResetCall();
            return new MasterJobGlobalLoginAndJoinChannelCallback(false, false);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalLogOutAndLeaveChannel _) => ResetCall());
        MasterJobManager.SubscriptJob(this, static (MasterJobGlobalLogin _) => new MasterJobGlobalLoginCallback(false));
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalJoinChannel _) =>
        {
            ResetCall();
            return new MasterJobGlobalJoinChannelCallback(false);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalLeaveChannel _) => ResetCall());
        MasterJobManager.SubscriptJob(this, static (MasterJobGlobalMicrophoneSetActive _) => { });
        MasterJobManager.SubscriptJob(this, static (MasterJobGlobalSpeakerSetActive _) => { });
        MasterJobManager.SubscriptJob(this, static (MasterJobGlobalCommunicationSendMessageToSession _) => { });
        MasterJobManager.SubscriptJob(this, static (MasterJobSetConnectionData _) => { });
        return Task.CompletedTask;
    }

    void ResetCall()
    {
        Process.Log.Info("Talk", "Call destroyed");
        onLoggedOutEvent.Announce(new());
    }
}
