namespace Tarnwick.Lobby;

/// <summary>Mutes the player, or unmutes him.</summary>
public readonly record struct JobLockMicrophoneHud(bool Lock) : IMasterJobArgs;

/// <summary>Sets the seconds for which a player can talk without a pause, and how many of them a second of talk uses.</summary>
public readonly record struct MasterJobSetMicrophoneCooldown(float Cooldown, float Regen) : IMasterJobArgs;

public readonly record struct MasterJobCommunicationHudReconnect : IMasterJobArgs;

/// <summary>Connects the player to the channel of his lobby or finished match. He can talk for a while, then he needs a pause.</summary>
public sealed class MasterWorkerGlobalCommunicationHud : MasterWorkerAsync, IUpdated
{
    /// <summary>Speed at which the talking time refills, relative to its use.</summary>
    const float Refill = 0.5f;

    float micTimer;
    bool isTalking, isHeld, lockMic, isForbidden;

    /// <summary>The player tries to talk, but nobody hears him, because he needs a pause first.</summary>
    bool needsPause;
    string lastChannelName = "";

    public required TalkBar bar { get; init; }

    /// <summary>Reads the voice service's address from the backend.</summary>
    public Func<Task<CommunicationLineInfo[]>> Lines { get; init; } = static () => Task.FromResult<CommunicationLineInfo[]>([]);

    public float micTime { get; set; } = 5;
    public float micRegen { get; set; } = 1;

    static TalkState State => (TalkState)PublicData.Instance.dataHandler.Int(PublicDataKeys.CommunicationStatus);

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (JobLockMicrophoneHud job) =>
        {
            isForbidden = job.Lock;
            if (isForbidden) EndPressMic();
            else Show();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobSetMicrophoneCooldown job) => { (micTime, micRegen) = (job.Cooldown, job.Regen); });
        MasterJobManager.SubscriptJob(this, (MasterJobCommunicationHudReconnect _) => { Reconnect().Detach(this); });
        MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationLoggedInEvent _) => { Show(); });
        MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationLoggedOutEvent _) => { EndPressMic(); });
        bar.Microphone.Held = held =>
        {
            isHeld = held;
            if (held) StartPressMic();
            else if (!lockMic) EndPressMic();
        };
        bar.Lock.Pressed = () =>
        {
            if (lockMic) EndPressMic();
            else
            {
                // A mouse can't hold the microphone's button meanwhile.
                StartPressMic();
                lockMic = isTalking;
            }
            Show();
        };
        bar.Reconnect.Pressed = () => Reconnect().Detach(this);
        Process.The<WindowFocus>().Changed.Add(OnFocusChanged);
        Show();
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        Process.The<WindowFocus>().Changed.Remove(OnFocusChanged);
        base.OnDestroyed();
    }

    /// <summary>Ends the talk when the window loses the focus: the player would be heard without knowing it.</summary>
    void OnFocusChanged(bool _) => EndPressMic();

    public override Task InactiveMasterWorker() => MasterJobManager.DoJob(new MasterJobGlobalLeaveChannel());

    void Show() => bar.Show(State, isTalking, lockMic, isForbidden, needsPause);

    public async Task LoginAndJoinLobby(string channelName)
    {
        lastChannelName = channelName;
        var known = PublicData.Instance.dataHandler;
        if (await Lines() is { Length: > 0 } lines) await MasterJobManager.DoJob(new MasterJobSetConnectionData(lines));
        var joining = MasterJobManager.DoJob(new MasterJobGlobalLoginAndJoinChannel(
            known.Text(PublicDataKeys.UniqId), known.Text(PublicDataKeys.DisplayName), channelName, ConnectText: false, ConnectAudio: true));
        Show();
        await joining;
        Show();
    }

    public Task LogOut()
    {
        lastChannelName = "";
        return MasterJobManager.DoJob(new MasterJobGlobalLogOutAndLeaveChannel());
    }

    async Task Reconnect()
    {
        await MasterJobManager.DoJob(new MasterJobGlobalLogOutAndLeaveChannel());
        if (lastChannelName.Length > 0) await LoginAndJoinLobby(lastChannelName);
    }

    void StartPressMic()
    {
        if (isForbidden || isTalking) return;
        EventTracerExtensions.AddEvent("Tap Voice btn in Lobby");
        needsPause = micTimer < micTime;
        if (needsPause)
        {
            Show();
            return;
        }
        isTalking = true;
        Mute(false);
    }

    void EndPressMic(bool needsPause = false)
    {
        if (isTalking) Mute(true);
        isTalking = lockMic = false;
        this.needsPause = needsPause;
        Show();
    }

    void Mute(bool mute)
    {
        MasterJobManager.DoJob(new MasterJobGlobalMicrophoneSetActive(mute)).Detach(this);
        Show();
    }

    void IUpdated.Update()
    {
        var passed = (float)Process.FrameTime;
        micTimer = Math.Min(micTime, micTimer + passed * (isTalking ? -micRegen : micRegen + Refill));
        if (isTalking && micTimer <= 0) EndPressMic(needsPause: true);
        // The player can talk again, unless he still holds the button: then he must press it anew.
        else if (needsPause && !isHeld && micTimer >= micTime) EndPressMic();
        // Avoids a division by zero.
        bar.Left = micTime > 0 ? micTimer / micTime : 0;
    }
}

/// <summary>Lets the players of a finished match go on talking.</summary>
public sealed class MasterWorkerLinkGlobalCommunication : MasterWorkerLink<MasterWorkerGlobalCommunicationHud>
{
    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { ContinueTalking(); });
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => { ContinueTalking(); });
    }

    void ContinueTalking()
    {
        if (PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId) is { Length: > 0 } match) Worker.LoginAndJoinLobby(match).Detach(this);
    }
}
