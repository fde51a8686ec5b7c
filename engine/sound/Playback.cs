namespace Tarnwick.Engine;

/// <summary>One sound on its way to the ears. The game's thread steers it, the speaker's thread takes its samples.</summary>
abstract class Playback(AudioComponent source, SoundChannel channel)
{
    // A jump in loudness clicks: from silence to full it takes 5 ms.
    const float Step = 1 / (0.005f * Sound.Rate);

    float? loudness;

    public bool IsPaused { get; set; }

    /// <summary>It fades out and is over.</summary>
    public bool IsStopped { get; set; }

    public bool IsOver { get; set; }

    /// <summary>Fills the block with its next samples and tells how many there were.</summary>
    protected abstract int Read(Span<float> stereo);

    /// <summary>Lets frames go by that nobody hears.</summary>
    protected abstract void Pass(long frames);

    public void AddTo(Span<float> mix, Span<float> samples, float master)
    {
        var resting = IsStopped || IsPaused;
        var wanted = resting ? 0 : source.Volume * channel.Volume * master;
        var now = loudness ?? wanted;
        if (resting && now == 0)
        {
            IsOver = IsStopped;
            return;
        }
        var count = Read(samples);
        for (var i = 0; i < count; i += 2)
        {
            if (now != wanted) now += Math.Clamp(wanted - now, -Step, Step);
            mix[i] += samples[i] * now;
            mix[i + 1] += samples[i + 1] * now;
        }
        loudness = now;
    }

    public void Skip(long frames)
    {
        if (IsStopped) IsOver = true;
        else if (!IsPaused) Pass(frames);
    }
}
