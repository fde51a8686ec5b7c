namespace Tarnwick.Engine;

/// <summary>A group of sounds with a common volume, such as music or voices.</summary>
public sealed class SoundChannel
{
    public float Volume { get; set; } = 1;
}

/// <summary>
/// Mixes all sounds of a process into one stereo stream. Whoever reads the mix sets the pace; without a reader, as on a match server, sounds run silently by
/// the process's clock.
/// </summary>
public sealed class Sound
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 48000;

    readonly GameProcess process = GameProcess.Current;
    readonly Lock gate = new();
    readonly List<Playback> playing = [];
    readonly Dictionary<string, SoundChannel> channels = [];
    float[] samples = [];
    long passed;
    volatile bool heard;

    public float Volume { get; set; } = 1;
    public bool Muted { get; set; }

    /// <summary>Whether the mix is being read, so that sounds can be heard.</summary>
    public bool IsHeard => heard;

    /// <summary>A loudspeaker was plugged in.</summary>
    public Signal SpeakerAdded { get; } = new();

    public SoundChannel Channel(string name)
    {
        if (!channels.TryGetValue(name, out var channel)) channels[name] = channel = new();
        return channel;
    }

    /// <summary>Fills a block with the next samples, left and right in turn. Called on the speaker's thread.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        if (samples.Length < stereo.Length) samples = new float[stereo.Length];
        var block = samples.AsSpan(0, stereo.Length);
        lock (gate)
        {
            heard = true;
            foreach (var playback in playing)
                try { playback.AddTo(stereo, block, Muted ? 0 : Volume); }
                catch (Exception e)
                {
                    playback.IsOver = true;
                    process.Post(_ => process.Log.Error("Sound", e), null);
                }
            playing.RemoveAll(static p => p.IsOver);
        }
        foreach (ref var sample in stereo) sample = Math.Clamp(sample, -1, 1);
    }

    internal void Start(Playback playback)
    {
        KeepTime();
        lock (gate) playing.Add(playback);
    }

    internal void KeepTime()
    {
        var now = process.Now * Rate / TimeSpan.TicksPerSecond;
        lock (gate)
        {
            if (!heard)
            {
                foreach (var playback in playing) playback.Skip(now - passed);
                playing.RemoveAll(static p => p.IsOver);
            }
            passed = now;
        }
    }
}
