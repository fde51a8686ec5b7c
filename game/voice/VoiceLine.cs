namespace Tarnwick.Voice;

/// <summary>A phone's end of a voice line: sends what its player says, and lets him hear the others.</summary>
public sealed class VoiceLine : Component, IUpdated
{
    /// <summary>The channel whose volume all voices share.</summary>
    public const string Channel = "Voice";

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
    }

    void Hear(int peer, byte[] bytes, int start, int length)
    {
        if (length <= VoiceFrame.Head) return;
        var frame = bytes.AsSpan(start, length);
        var (speaker, number) = VoiceFrame.Read(frame);
        if (!speakers.TryGetValue(speaker, out var ear))
        {
            if (speakers.Count == MostSpeakers) return;
            var stream = new AudioStream { Rate = VoiceCodec.Rate, Channel = Channel };
            Object.Add(stream);
            speakers[speaker] = ear = new(stream);
        }
        ear.Hear(number, frame[VoiceFrame.Head..]);
    }

    void IUpdated.Update()
    {
        foreach (var (speaker, ear) in speakers)
        {
            ear.Update();
            if (ear.Speaks ? speaking.Add(speaker) : speaking.Remove(speaker)) SpeakingChanged.Raise((speaker, ear.Speaks));
        }
    }

    protected override void OnDisabled() => End();
}
