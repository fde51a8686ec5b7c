namespace Tarnwick.Match.Systems;

/// <summary>Whether a player hears and is heard, and his voice room.</summary>
public sealed class WorkerCommunicate(IEntity entity, bool isClient) : BaseEntityWorker(entity), ITickableClass
{
    /// <summary>Seconds until the settings are announced again.</summary>
    const double Check = 1;

    public readonly Signal<CommunicationIoSetedEvent> OnSeted = new();

    double nextTime;
    bool deaf, mute = true;

    bool isDeafByBuff, isMutedByBuff;

    /// <summary>True when the player hears nobody.</summary>
    public bool Speaker => deaf || isDeafByBuff;

    /// <summary>True when nobody hears the player.</summary>
    public bool Microphone => mute || isMutedByBuff;

    public string RoomName { get; private set; } = "";

    public override void Active()
    {
        if (!isClient) Set(false, true, VoiceRoomDatas.ROOM_GLOBAL);
    }

    public override void Inactive() => Set(false, true, VoiceRoomDatas.ROOM_GLOBAL);

    public void Set(bool speaker, bool microphone) => Set(speaker, microphone, RoomName);

    public void Set(bool speaker, bool microphone, string roomName)
    {
        Change(speaker, microphone, roomName);
        nextTime = GameProcess.Current.Time + Check;
        if (!isClient)
        {
            var args = new ScriptArgs(Entity.TargetObject);
            isDeafByBuff = !Entity.CheckCommunicationSpeakConditionInEntityBuff(args);
            isMutedByBuff = !Entity.CheckCommunicationMicrophoneConditionInEntityBuff(args);
        }
        OnSeted.Raise(new(Entity, Speaker, Microphone, roomName));
    }

    /// <summary>Sets and announces both at once, without asking the buffs. The regular announcements go on as before.</summary>
    public void SetPermanent(bool speaker, bool microphone)
    {
        (deaf, mute) = (speaker, microphone);
        OnSeted.Raise(new(Entity, speaker, microphone, RoomName));
    }

    /// <summary>Changes the settings at once and announces them in the next frame, so that several changes make one message.</summary>
    public void Change(bool? speaker = null, bool? microphone = null, string? roomName = null)
    {
        (deaf, mute, RoomName) = (speaker ?? deaf, microphone ?? mute, roomName ?? RoomName);
        // Waiting for the next regular announcement would cut off the player's first words.
        nextTime = 0;
    }

    void ITickableClass.Tick()
    {
        if (!isClient && GameProcess.Current.Time > nextTime) Set(deaf, mute, RoomName);
    }
}
