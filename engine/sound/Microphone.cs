namespace Tarnwick.Engine;

/// <summary>
/// Records the player's voice in blocks of 20 ms. This class records nothing, for match servers; phones use a <see cref="NativeMicrophone"/>.
/// </summary>
public class Microphone
{
    readonly GameProcess process = GameProcess.Current;
    Recording? recording;

    /// <summary>Names of the available microphones.</summary>
    public virtual IReadOnlyList<string> Names => [];

    public bool IsRecording => recording is not null;

    /// <summary>Whether the recording has a microphone. It goes on while the only one is pulled out, and hears again once that one is back.</summary>
    public virtual bool IsPluggedIn => IsRecording;

    /// <summary>A microphone was plugged in.</summary>
    public Signal Added { get; } = new();

    /// <summary>Loudness of the last block, from 0 to 1.</summary>
    public float Level => recording?.Level ?? 0;

    /// <summary>Starts recording at a sample rate; false without a microphone.</summary>
    /// <param name="listener">Called on the game's thread with each block, which it can keep.</param>
    /// <param name="name">One of <see cref="Names"/>; by default the system's.</param>
    /// <param name="atOnce">
    /// Calls the listener on the microphone's own thread, without waiting for the next frame. It must not stop the recording there.
    /// </param>
    public bool Start(int rate, Action<float[]> listener, string? name = null, bool atOnce = false)
    {
        Stop();
        recording = new(rate / 50, listener, atOnce);
        if (!Open(rate, name)) recording = null;
        return IsRecording;
    }

    /// <summary>Stops the recording for this listener, unless another one has taken over the microphone.</summary>
    public void Stop(Action<float[]> listener)
    {
        if (recording?.Listener == listener) Stop();
    }

    public void Stop()
    {
        if (recording is null) return;
        recording = null;
        Close();
    }

    protected virtual bool Open(int rate, string? name) => false;

    protected virtual void Close() { }

    /// <summary>Takes recorded samples in any amount.</summary>
    protected void Hear(ReadOnlySpan<float> samples)
    {
        while (samples.Length > 0 && recording is { } now)
        {
            var count = Math.Min(samples.Length, now.Block.Length - now.Filled);
            samples[..count].CopyTo(now.Block.AsSpan(now.Filled));
            samples = samples[count..];
            now.Filled += count;
            if (now.Filled < now.Block.Length) continue;
            var block = now.Next();
            if (now.AtOnce) now.Listener(block);
            else process.Post(_ => { if (recording == now) now.Listener(block); }, null);
        }
    }

    sealed class Recording(int length, Action<float[]> listener, bool atOnce)
    {
        public Action<float[]> Listener => listener;
        public bool AtOnce => atOnce;
        public float[] Block { get; private set; } = new float[length];
        public int Filled { get; set; }
        public float Level { get; private set; }

        public float[] Next()
        {
            var full = Block;
            var power = 0f;
            foreach (var sample in full) power += sample * sample;
            Level = MathF.Sqrt(power / length);
            (Block, Filled) = (new float[length], 0);
            return full;
        }
    }
}
