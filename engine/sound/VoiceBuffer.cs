namespace Tarnwick.Engine;

/// <summary>A ring buffer of samples between a writing and a reading thread. If it is full, the oldest samples are overwritten.</summary>
public sealed class VoiceBuffer
{
    public const int DefaultBufferSize = 16384;

    readonly Lock gate = new();
    float[] samples = [];

    /// <summary>Numbers of samples written and read. Both are reduced together to prevent an overflow.</summary>
    int top, bottom;

    public VoiceBuffer(int size = DefaultBufferSize) => Init(size);

    /// <param name="size">A power of two.</param>
    public void Init(int size)
    {
        if (!System.Numerics.BitOperations.IsPow2(size)) throw new ArgumentOutOfRangeException(nameof(size), size, "It must be a power of two.");
        lock (gate) (samples, top, bottom) = (new float[size], 0, 0);
    }

    public int GetSize() => samples.Length;

    public void Add(ReadOnlySpan<float> buf)
    {
        lock (gate)
            foreach (var sample in buf) samples[top++ & (samples.Length - 1)] = sample;
    }

    /// <summary>Reads as many samples as there are and fit; none if there are fewer than the minimum.</summary>
    public int Get(Span<float> buf, int minSize)
    {
        lock (gate)
        {
            var count = Math.Min(buf.Length, top - bottom);
            if (count < minSize) return 0;
            for (var i = 0; i < count; i++) buf[i] = samples[bottom++ & (samples.Length - 1)];
            var rounds = bottom & ~(samples.Length - 1);
            (top, bottom) = (top - rounds, bottom - rounds);
            return count;
        }
    }
}
