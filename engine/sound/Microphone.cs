namespace Tarnwick.Engine;

/// <summary>
/// What the player says, in blocks of 20 ms.
/// This one is deaf, for match servers; a phone has a <see cref="NativeMicrophone"/>.
/// </summary>
public class Microphone
{
    readonly GameProcess process = GameProcess.Current;
    Recording? recording;

    /// <summary>The names of the microphones that the player can choose from.</summary>
    public virtual IReadOnlyList<string> Names => [];

    public bool IsRecording => recording is not null;

    /// <summary>There is one more to record with than before.</summary>
    public Signal Added { get; } = new();

    /// <summary>How loud the last block was, from 0 to 1.</summary>
    public float Level => recording?.Level ?? 0;

    /// <summary>Records at a rate until it is stopped. False when there is nothing to record with.</summary>
    /// <param name="listener">Gets each block, which is then its own, on the game's thread.</param>
    /// <param name="name">One of <see cref="Names"/>; by default the one that the player's system prefers.</param>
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

    /// <summary>Ends what was started for this listener, unless another has taken the microphone over.</summary>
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

    /// <summary>Takes what was recorded, in pieces of any length.</summary>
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
