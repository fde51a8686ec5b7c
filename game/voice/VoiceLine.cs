namespace Tarnwick.Voice;

/// <summary>A phone's end of a voice line: sends what its player says, and lets him hear the others.</summary>
public sealed class VoiceLine : Component, IUpdated
{
    /// <summary>The channel whose volume all voices share.</summary>
    public const string Channel = "Voice";

    /// <summary>The player's own number in <see cref="SpeakingChanged"/>.</summary>
    public const int Self = -1;

    /// <summary>No table and no lobby seats more.</summary>
    const int MostSpeakers = 32;

    readonly Dictionary<int, VoiceEar> speakers = [];
    readonly HashSet<int> speaking = [];
    readonly VoiceMouth mouth;
    IEndpoint? line;

    public VoiceLine() => mouth = new(frame => line?.SendOnce(0, frame));

    /// <summary>Somebody begins to speak, or has stopped. It comes from what is heard, so that it tells nothing that the ear doesn't.</summary>
    public Signal<(int Speaker, bool Speaks)> SpeakingChanged { get; } = new();

    /// <summary>Whether the player may be heard.</summary>
    public bool IsOpen { get => mouth.IsOpen; set => mouth.IsOpen = value; }

    /// <summary>Whether the player wants to hear nobody.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>Goes over this connection from now on, and takes the microphone from whoever had it.</summary>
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

    /// <summary>One microphone is enough; without any, the player can still listen.</summary>
    void Record()
    {
        var microphone = Process.The<Microphone>();
        // It records also while the player may not be heard: opening it takes longer than a first word.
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
            // People come and go: somebody who is silent makes room.
            if (speakers.Count == MostSpeakers && !Forget(speakers.FirstOrDefault(static known => !known.Value.Speaks))) return;
            var stream = new AudioStream { Rate = VoiceCodec.Rate, Channel = Channel };
            Object.Add(stream);
            speakers[speaker] = ear = new(stream);
        }
        ear.Hear(number, frame[VoiceFrame.Head..]);
    }

    /// <summary>This speaker is gone: his last word may have been cut off.</summary>
    public void Hush(int speaker) => Tell(speaker, false);

    void IUpdated.Update()
    {
        foreach (var (speaker, ear) in speakers)
        {
            ear.Update();
            Tell(speaker, ear.Speaks);
        }
        Tell(Self, line is not null && mouth.Speaks);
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
