namespace Tarnwick.Lobby;

/// <summary>Lets players talk and write outside of a match: at a friends' table, and after a match. It lives as long as the phone's program.</summary>
public sealed class MasterWorkerGlobalCommunication : MasterWorkerAsync
{
    const int LEGAL_TRY_COUNT = 11;

    /// <summary>Seconds between two attempts.</summary>
    const double RetryInterval = 2;

    /// <summary>Seconds after which a player without a channel is logged out.</summary>
    const double Idle = 1;

    public readonly MasterWorkerEvent<GlobalCommunicationLoggedInEvent> onLoggedInEvent = new();
    public readonly MasterWorkerEvent<GlobalCommunicationLoggedOutEvent> onLoggedOutEvent = new();
    public readonly MasterWorkerEvent<GlobalCommunicationMessageReceivedEvent> onMessageReceived = new();
    public readonly MasterWorkerEvent<GlobalCommunicationAudioReceivedEvent> onAudioReceived = new();
    public readonly MasterWorkerEvent<GlobalCommunicationParticipantChangedEvent> onParticipantChanged = new();

    CommunicationLineInfo[] lines = [];
    object? request;

    public required TalkClient client { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobGlobalLoginAndJoinChannel, MasterJobGlobalLoginAndJoinChannelCallback>(this, LoginAndJoin);
        MasterJobManager.SubscriptJob(this, async (MasterJobGlobalLogin job) =>
        {
            (client.line.IsOpen, client.line.IsDeaf) = (false, false);
            var loggedIn = lines is [var service, ..] && await client.Login(service, job.UniqueId);
            if (loggedIn) Run(async me =>
            {
                await me.Seconds(Idle);
                if (request is null && !client.HasJoined) client.LogOut();
            });
            return new MasterJobGlobalLoginCallback(loggedIn);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobGlobalJoinChannel job) =>
        {
            client.line.IsDeaf = false;
            return new MasterJobGlobalJoinChannelCallback(await client.Join(job.ChannelName, job.ConnectAudio, job.ConnectText));
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalLogOutAndLeaveChannel _) => { LogOut(); });
        // Leaving the channel also logs out.
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalLeaveChannel _) => { LogOut(); });
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalMicrophoneSetActive job) => { client.line.IsOpen = !job.Mute; });
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalSpeakerSetActive job) => { client.line.IsDeaf = !job.Active; });
        MasterJobManager.SubscriptJob(this, (MasterJobGlobalCommunicationSendMessageToSession job) => { client.Say(job.Message); });
        MasterJobManager.SubscriptJob(this, (MasterJobSetConnectionData job) => { lines = job.Lines; });

        Show(client.State);
        client.StateChanged.Add(state =>
        {
            Show(state);
            if (state == TalkState.LoggedIn) onLoggedInEvent.Announce(new());
            if (state == TalkState.LoggedOut) onLoggedOutEvent.Announce(new());
        });
        client.ParticipantChanged.Add(told => onParticipantChanged.Announce(new(told.Channel, told.Count)));
        client.SpeakingChanged.Add(told => onAudioReceived.Announce(new(told.Account, told.Speaks)));
        client.Said.Add(said => onMessageReceived.Announce(
            new(said.Account, said.DisplayName, said.Text, said.Account == PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId), Process.Date)));
        return Task.CompletedTask;
    }

    static void Show(TalkState state) => PublicData.Instance.dataHandler.Add(PublicDataKeys.CommunicationStatus, (int)state);

    void LogOut()
    {
        request = null;
        client.LogOut();
    }

    async Task<MasterJobGlobalLoginAndJoinChannelCallback> LoginAndJoin(MasterJobGlobalLoginAndJoinChannel job)
    {
        var mine = request = new();
        client.Leave();
        for (var tries = 1; ; tries++)
        {
            var service = lines.ElementAtOrDefault(job.VoiceLine);
            var loggedIn = service is not null && await client.Login(service, job.UniqueId);
            if (request != mine) return default;
            var joined = loggedIn && await client.Join(job.ChannelName, job.ConnectAudio, job.ConnectText);
            if (joined || request != mine || tries == LEGAL_TRY_COUNT) return new(loggedIn, joined);
            await Wait.Seconds(RetryInterval);
            if (request != mine) return default;
        }
    }
}
