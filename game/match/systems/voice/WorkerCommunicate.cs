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

    /// <summary>The player would be heard if he hadn't left.</summary>
    bool isCutOff;

    /// <summary>Whether the player hears nobody.</summary>
    public bool IsDeaf => deaf || isDeafByBuff;

    /// <summary>Whether the player is heard by nobody.</summary>
    public bool IsMute => mute || isMutedByBuff;

    public string RoomName { get; private set; } = "";

    public override void Active()
    {
        if (!isClient) Set(deaf: false, mute: true, VoiceRoomDatas.ROOM_GLOBAL);
    }

    public override void Inactive() => Set(deaf: false, mute: true, VoiceRoomDatas.ROOM_GLOBAL);

    public void Set(bool deaf, bool mute) => Set(deaf, mute, RoomName);

    public void Set(bool deaf, bool mute, string roomName)
    {
        Change(deaf, mute, roomName);
        Announce();
    }

    void Announce()
    {
        nextTime = GameProcess.Current.Time + Check;
        if (!isClient)
        {
            var args = new ScriptArgs(Entity.TargetObject);
            isDeafByBuff = !Entity.CheckCommunicationSpeakConditionInEntityBuff(args);
            isMutedByBuff = !Entity.CheckCommunicationMicrophoneConditionInEntityBuff(args);
        }
        OnSeted.Raise(new(Entity, IsDeaf, IsMute, RoomName));
    }

    /// <summary>Sets and announces both at once, without asking the buffs. The regular announcements go on as before.</summary>
    public void SetPermanent(bool deaf, bool mute)
    {
        (this.deaf, this.mute) = (deaf, mute);
        OnSeted.Raise(new(Entity, deaf, mute, RoomName));
    }

    /// <summary>Changes the settings at once and announces them in the next frame, so that several changes make one message.</summary>
    public void Change(bool? deaf = null, bool? mute = null, string? roomName = null)
    {
        this.deaf = deaf ?? this.deaf;
        if (mute is not null) (this.mute, isCutOff) = (mute.Value, false);
        RoomName = roomName ?? RoomName;
        // Waiting for the next regular announcement would cut off the player's first words.
        nextTime = 0;
    }

    /// <summary>Mutes a player who has left for good.</summary>
    public void CutOff()
    {
        var isHeard = !mute || isCutOff;
        Change(mute: true);
        isCutOff = isHeard;
    }

    /// <summary>Lets a player who hasn't left after all be heard again, unless everybody was muted meanwhile, or a moderator has muted him.</summary>
    public void TakeBack()
    {
        if (isCutOff) Change(mute: false);
    }

    void ITickableClass.Tick()
    {
        if (!isClient && GameProcess.Current.Time > nextTime) Announce();
    }
}
