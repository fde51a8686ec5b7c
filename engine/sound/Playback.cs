namespace Tarnwick.Engine;

/// <summary>A sound that is being played. It is controlled by the game's thread, and read by the speaker's thread.</summary>
abstract class Playback(AudioComponent source, SoundChannel channel)
{
    // Sudden changes in volume click, so going from silence to full volume takes 5 ms.
    const float Step = 1 / (0.005f * Sound.Rate);

    float? loudness;

    public bool IsPaused { get; set; }

    /// <summary>Set to fade the sound out and end it.</summary>
    public bool IsStopped { get; set; }

    public bool IsOver { get; set; }

    /// <summary>Fills the block with the next samples and returns their number.</summary>
    protected abstract int Read(Span<float> stereo);

    /// <summary>Skips frames that nobody hears.</summary>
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
