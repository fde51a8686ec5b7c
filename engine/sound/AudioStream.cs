namespace Tarnwick.Engine;

/// <summary>
/// Plays samples as they arrive, such as a voice from the network. It starts with a small delay, so that later samples can be late.
/// </summary>
public sealed class AudioStream : AudioComponent
{
    StreamPlayback? playing;

    /// <summary>Samples a second, in one channel.</summary>
    public int Rate { get; init; } = Sound.Rate;

    /// <summary>Seconds of delay at the start.</summary>
    public double Delay { get; init; } = 0.06;

    /// <summary>Seconds of sound left to play.</summary>
    public double Waiting
    {
        get
        {
            Process.The<Sound>().KeepTime();
            return playing?.Waiting ?? 0;
        }
    }

    /// <summary>Adds samples. Can be called from any thread once the component is active.</summary>
    public void Push(ReadOnlySpan<float> samples) => playing?.Push(samples);

    /// <summary>Drops everything not yet played.</summary>
    public override void Stop() => playing?.Clear();

    protected internal override void OnEnabled() => Process.The<Sound>().Start(playing = new(this, ChannelNow));

    protected internal override void OnDisabled()
    {
        if (playing is not null) playing.IsStopped = true;
        playing = null;
    }

    sealed class StreamPlayback(AudioStream source, SoundChannel channel) : Playback(source, channel)
    {
        readonly Lock gate = new();
        readonly Resampler resampler = new(source.Rate, Sound.Rate, 1);
        readonly int delay = (int)(source.Delay * Sound.Rate);
        readonly Queue<float> waiting = [];
        float[] converted = [];
        long delayLeft;

        public double Waiting
        {
            get
            {
                lock (gate) return waiting.Count == 0 ? 0 : (delayLeft + waiting.Count) / (double)Sound.Rate;
            }
        }

        public void Push(ReadOnlySpan<float> samples)
        {
            lock (gate)
            {
                if (waiting.Count == 0) delayLeft = delay;
                if (converted.Length < resampler.Most(samples.Length)) converted = new float[resampler.Most(samples.Length)];
                foreach (var sample in converted.AsSpan(0, resampler.Convert(samples, converted))) waiting.Enqueue(sample);
                if (waiting.Count >= delay) delayLeft = 0;
                // After a stall everything arrives at once. Drops most of it, so that the sound doesn't stay seconds late.
                if (waiting.Count > delay * 4 + samples.Length) Drop(waiting.Count - delay);
            }
        }

        public void Clear()
        {
            lock (gate) waiting.Clear();
        }

        protected override int Read(Span<float> stereo)
        {
            lock (gate)
            {
                var start = (int)Math.Min(delayLeft, stereo.Length / 2) * 2;
                delayLeft -= start / 2;
                stereo[..start].Clear();
                var end = Math.Min(stereo.Length, start + waiting.Count * 2);
                for (var i = start; i < end; i += 2) stereo[i] = stereo[i + 1] = waiting.Dequeue();
                return end;
            }
        }

        protected override void Pass(long frames)
        {
            lock (gate)
            {
                var waited = Math.Min(delayLeft, frames);
                delayLeft -= waited;
                Drop(frames - waited);
            }
        }

        void Drop(long frames)
        {
            for (; frames > 0 && waiting.Count > 0; frames--) waiting.Dequeue();
        }
    }
}
