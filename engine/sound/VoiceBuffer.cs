namespace Tarnwick.Engine;

/// <summary>
/// A ring of samples between a thread that writes and one that reads. Who writes faster than the other reads overwrites what
/// was not read yet.
/// </summary>
public sealed class VoiceBuffer
{
    public const int DefaultBufferSize = 16384;

    readonly Lock gate = new();
    float[] samples = [];

    /// <summary>How many were written and read. Both go down together, so that neither ever overflows.</summary>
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

    /// <summary>Takes as much as there is and fits; nothing, when that is less than the least.</summary>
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
