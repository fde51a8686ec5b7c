/*
 * Plays a clip by handing a new ClipPlayback to the process's Sound and keeping a reference to
 * control it. Position, pausing and state go through Now, which forgets a playback that is over.
 * The playback advances by Read, which copies samples, or by Pass, which only moves the position.
 */
namespace Tarnwick.Engine;

/// <summary>Plays one clip at a time.</summary>
public sealed class AudioSource : AudioComponent
{
    ClipPlayback? playing;

    /// <summary>Setting another clip stops the present one.</summary>
    public Clip? Clip
    {
        get;
        set
        {
            if (field != value) Stop();
            field = value;
        }
    }

    public bool Loop { get; set; }

    public bool IsPlaying => Now is { IsPaused: false };

    /// <summary>Seconds played; 0 when the clip is over. Setting it jumps to another place of the clip that plays.</summary>
    public double Time { get => Now?.Time ?? 0; set => Now?.Time = value; }

    /// <summary>Plays the clip from the beginning.</summary>
    public void Play()
    {
        // Comes before the checks, so a call without a clip or while inactive still ends the
        // present sound.
        Stop();
        if (Clip is null) return;
        if (!IsActive)
        {
            Process.Log.Warning("Sound", $"{Clip.Name} is not played: {this} is not active.");
            return;
        }
        Process.The<Sound>().Start(playing = new(this, Clip, ChannelNow));
    }

    public override void Stop()
    {
        // Sound was given this playback too, so dropping the reference alone wouldn't mark it as
        // stopped.
        if (playing is not null) playing.IsStopped = true;
        playing = null;
    }

    public void Pause()
    {
        if (Now is { } it) it.IsPaused = true;
    }

    /// <summary>Continues after a pause.</summary>
    public void Resume()
    {
        if (Now is { } it) it.IsPaused = false;
    }

    ClipPlayback? Now
    {
        get
        {
            if (playing is null) return null;
            Process.The<Sound>().KeepTime();
            return playing.IsOver ? playing = null : playing;
        }
    }

    sealed class ClipPlayback(AudioSource source, Clip clip, SoundChannel channel) : Playback(source, channel)
    {
        int frame;

        /// <summary>
        /// A time past the end lands on the last frame, such as 99 of 100, and doesn't end the
        /// clip.
        /// </summary>
        public double Time { get => frame / (double)Sound.Rate; set => frame = (int)Math.Clamp(value * Sound.Rate, 0, Math.Max(0, clip.Frames - 1)); }

        protected override int Read(Span<float> stereo)
        {
            var read = 0;
            // Repeats to fill the buffer across a loop: at frame 90 of 100, a request for 30
            // frames copies 10, then 20 from the start.
            while (read < stereo.Length && !IsOver)
            {
                var count = Math.Min(stereo.Length - read, (clip.Frames - frame) * 2);
                clip.CopyTo(stereo.Slice(read, count), frame);
                read += count;
                Pass(count / 2);
            }
            return read;
        }

        protected override void Pass(long frames)
        {
            var end = frame + frames;
            // An empty clip ends even when looping, which avoids a remainder by zero.
            if (end >= clip.Frames && (!source.Loop || clip.Frames == 0)) IsOver = true;
            else frame = (int)(end % clip.Frames);
        }
    }
}
