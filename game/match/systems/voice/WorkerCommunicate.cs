namespace Tarnwick.Match.Systems;

/// <summary>Whether a player hears, is heard, and in which room he is.</summary>
public sealed class WorkerCommunicate(IEntity entity, bool isClient) : BaseEntityWorker(entity), ITickableClass
{
    /// <summary>Seconds after which the server says the same again.</summary>
    const double Check = 1;

    public readonly Signal<CommunicationIoSetedEvent> OnSeted = new();

    double nextTime;

    /// <summary>He hears nobody.</summary>
    public bool Speaker { get; private set; }

    /// <summary>Nobody hears him.</summary>
    public bool Microphone { get; private set; } = true;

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
        OnSeted.Raise(new(Entity, speaker, microphone, roomName));
    }

    /// <summary>Counts at once, and is announced with the next frame: what changes together is said in one word.</summary>
    public void Change(bool? speaker = null, bool? microphone = null, string? roomName = null)
    {
        (Speaker, Microphone, RoomName) = (speaker ?? Speaker, microphone ?? Microphone, roomName ?? RoomName);
        // Whoever waited for the next announcement would lose his first words.
        nextTime = 0;
    }

    void ITickableClass.Tick()
    {
        if (!isClient && GameProcess.Current.Time > nextTime) Set(Speaker, Microphone, RoomName);
    }
}
