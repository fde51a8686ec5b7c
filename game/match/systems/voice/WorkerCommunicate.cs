namespace Tarnwick.Match.Systems;

/// <summary>Whether a player hears, is heard, and in which room he is.</summary>
public sealed class WorkerCommunicate(IEntity entity, bool isClient) : BaseEntityWorker(entity), ITickableClass
{
    /// <summary>Seconds after which the server says the same again.</summary>
    const double Check = 1;

    public readonly Signal<CommunicationIoSetedEvent> OnSeted = new();

    double nextTime;
    bool deaf, mute = true;

    // What his buffs say, however he is set.
    bool deafened, silenced;

    /// <summary>He hears nobody.</summary>
    public bool Speaker => deaf || deafened;

    /// <summary>Nobody hears him.</summary>
    public bool Microphone => mute || silenced;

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
            deafened = !Entity.CheckCommunicationSpeakConditionInEntityBuff(args);
            silenced = !Entity.CheckCommunicationMicrophoneConditionInEntityBuff(args);
        }
        OnSeted.Raise(new(Entity, Speaker, Microphone, roomName));
    }

    /// <summary>Is announced at once, without a question to the buffs; the next announcement comes when it would have come.</summary>
    public void SetPermanent(bool speaker, bool microphone)
    {
        (deaf, mute) = (speaker, microphone);
        OnSeted.Raise(new(Entity, speaker, microphone, RoomName));
    }

    /// <summary>Counts at once, and is announced with the next frame: what changes together is said in one word.</summary>
    public void Change(bool? speaker = null, bool? microphone = null, string? roomName = null)
    {
        (deaf, mute, RoomName) = (speaker ?? deaf, microphone ?? mute, roomName ?? RoomName);
        // Whoever waited for the next announcement would lose his first words.
        nextTime = 0;
    }

    void ITickableClass.Tick()
    {
        if (!isClient && GameProcess.Current.Time > nextTime) Set(deaf, mute, RoomName);
    }
}
