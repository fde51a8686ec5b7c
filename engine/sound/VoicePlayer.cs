namespace Tarnwick.Engine;

/// <summary>Mixes the voices of several speakers, without resampling: samples must have the rate of <see cref="Sound"/>.</summary>
public sealed class VoicePlayer : AudioComponent
{
    readonly Lock gate = new();
    readonly Dictionary<string, VoiceBuffer> speakers = [];
    Playing? playing;

    /// <summary>Whether high frequencies are filtered out.</summary>
    public bool LowFilter { get; init; }

    /// <summary>Creates a player on an object of its own in the current scene.</summary>
    public static VoicePlayer Create(bool addLowFilter)
    {
        var player = new VoicePlayer { LowFilter = addLowFilter };
        Process.Scenes.Active!.Add(new SceneObject("Voice Player") { Components = [player] });
        return player;
    }

    public void Add(string id, ReadOnlySpan<float> data)
    {
        lock (gate)
        {
            if (!speakers.TryGetValue(id, out var speaker)) speakers[id] = speaker = new();
            speaker.Add(data);
        }
    }

    public void Add(string id, Queue<float[]>? blocks)
    {
        while (blocks?.TryDequeue(out var block) == true) Add(id, block);
    }

    public void ClearData()
    {
        lock (gate) speakers.Clear();
    }

    public override void Stop() => ClearData();

    protected internal override void OnEnabled() => Process.The<Sound>().Start(playing = new(this, ChannelNow));

    protected internal override void OnDisabled()
    {
        playing?.IsStopped = true;
        base.OnDisabled();
    }

    sealed class Playing(VoicePlayer player, SoundChannel channel) : Playback(player, channel)
    {
        /// <summary>The filter's factor, for a limit of 5,000 Hz.</summary>
        static readonly float ease = 1 - MathF.Exp(-MathF.Tau * 5000 / Sound.Rate);

        float[] block = [];
        float smooth;

        protected override int Read(Span<float> stereo)
        {
            stereo.Clear();
            if (block.Length != stereo.Length / 2) block = new float[stereo.Length / 2];
            lock (player.gate)
                foreach (var speaker in player.speakers.Values)
                    // A speaker with less than a whole block keeps it for the next one.
                    if (speaker.Get(block, block.Length) > 0)
                        for (var i = 0; i < block.Length; i++) stereo[i * 2] += block[i];
            for (var i = 0; i < stereo.Length; i += 2)
            {
                smooth += (stereo[i] - smooth) * (player.LowFilter ? ease : 1);
                stereo[i] = stereo[i + 1] = smooth;
            }
            return stereo.Length;
        }

        // Without a listener the samples are dropped.
        protected override void Pass(long frames) => player.ClearData();
    }
}
