namespace Tarnwick.Lobby;

/// <summary>
/// A placeholder for talk from phone to phone, for which there is no service: every attempt to join is refused. Use it instead of <see
/// cref="MasterWorkerGlobalCommunication"/>, never together with it.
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
