namespace Tarnwick.Voice;

/// <summary>A phone's voice connection: sends what its player says, and plays the others.</summary>
public sealed class VoiceLine : Component, IUpdated
{
    /// <summary>The sound channel of all voices, for their common volume.</summary>
    public const string Channel = "Voice";

    /// <summary>The player's own number in <see cref="SpeakingChanged"/>.</summary>
    public const int Self = -1;

    /// <summary>Enough for any table or lobby.</summary>
    const int MostSpeakers = 32;

    readonly Dictionary<int, VoiceEar> speakers = [];
    readonly HashSet<int> speaking = [];
    readonly VoiceMouth mouth;
    IEndpoint? line;

    public VoiceLine() => mouth = new(frame => line?.SendOnce(0, frame));

    /// <summary>A speaker has started or stopped. Depends on the sound received, so it gives away nothing that can't be heard.</summary>
    public Signal<(int Speaker, bool Speaks)> SpeakingChanged { get; } = new();

    /// <summary>Whether the player is speaking now.</summary>
    public bool Speaks => line is not null && mouth.Speaks;

    /// <summary>Whether the others may hear the player.</summary>
    public bool IsOpen
    {
        get => mouth.IsOpen;
        set
        {
            var opens = value && !mouth.IsOpen;
            mouth.IsOpen = value;
            // If the microphone failed before, the player may have allowed it since, or closed the program that held it.
            if (opens && line is not null) Record();
        }
    }

    /// <summary>Whether the player has muted all others.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>Uses this connection from now on, and takes over the microphone.</summary>
    public void Begin(IEndpoint connection)
    {
        End();
        line = connection;
        line.ReceivedOnce += Hear;
        var microphone = Process.The<Microphone>();
        microphone.Added.Add(Record);
        microphone.Stop();
        Record();
    }

    /// <summary>Uses the microphone if there is one. Without it, the player can still listen.</summary>
    void Record()
    {
        var microphone = Process.The<Microphone>();
        // Records even while muted: opening the microphone then would cut off the first word.
        if (!microphone.IsRecording) microphone.Start(VoiceCodec.Rate, mouth.Hear);
    }

    public void End()
    {
        if (line is null) return;
        line.ReceivedOnce -= Hear;
        line = null;
        var microphone = Process.The<Microphone>();
        microphone.Added.Remove(Record);
        microphone.Stop(mouth.Hear);
        foreach (var known in speakers)
        {
            Forget(known);
            Tell(known.Key, false);
        }
        Tell(Self, false);
    }

    void Hear(int peer, byte[] bytes, int start, int length)
    {
        if (length <= VoiceFrame.Head || IsDeaf) return;
        var frame = bytes.AsSpan(start, length);
        var (speaker, number) = VoiceFrame.Read(frame);
        if (!speakers.TryGetValue(speaker, out var ear))
        {
            // When all places are taken, a silent speaker gives way to a new one.
            if (speakers.Count == MostSpeakers && !Forget(speakers.FirstOrDefault(static known => !known.Value.Speaks))) return;
            var stream = new AudioStream { Rate = VoiceCodec.Rate, Channel = Channel };
            Object.Add(stream);
            speakers[speaker] = ear = new(stream);
        }
        ear.Hear(number, frame[VoiceFrame.Head..]);
    }

    /// <summary>Marks a speaker who has left as silent: the end of his speech may be missing.</summary>
    public void Hush(int speaker) => Tell(speaker, false);

    void IUpdated.Update()
    {
        foreach (var (speaker, ear) in speakers)
        {
            ear.Update();
            Tell(speaker, ear.Speaks);
        }
        Tell(Self, Speaks);
    }

    bool Forget(KeyValuePair<int, VoiceEar> known)
    {
        known.Value?.Close();
        return speakers.Remove(known.Key);
    }

    void Tell(int speaker, bool speaks)
    {
        if (speaks ? speaking.Add(speaker) : speaking.Remove(speaker)) SpeakingChanged.Raise((speaker, speaks));
    }

    protected override void OnDisabled() => End();
}
