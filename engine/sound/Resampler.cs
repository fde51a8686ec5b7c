namespace Tarnwick.Engine;

/// <summary>Converts interleaved samples to another rate, seamlessly from block to block.</summary>
sealed class Resampler(int from, int to, int channels)
{
    /// <summary>Values between frames are calculated from four frames, so the last three are kept for the next block.</summary>
    public const int Reach = 3;

    readonly double step = (double)from / to;
    float[] line = new float[Reach * channels];
    double at = Reach - 1;

    /// <summary>The maximum number of samples produced from this many.</summary>
    public int Most(int samples) => (int)(samples / step) + 2 * channels;

    public int Convert(ReadOnlySpan<float> input, Span<float> output)
    {
        if (from == to)
        {
            input.CopyTo(output);
            return input.Length;
        }
        if (line.Length < Reach * channels + input.Length) Array.Resize(ref line, Reach * channels + input.Length);
        input.CopyTo(line.AsSpan(Reach * channels));
        var (frames, made) = (input.Length / channels, 0);
        for (; (int)at < frames; at += step)
        {
            var first = (int)at * channels;
            var part = (float)(at - (int)at);
            for (var i = first; i < first + channels; i++)
                output[made++] = Between(line[i], line[i + channels], line[i + 2 * channels], line[i + 3 * channels], part);
        }
        at -= frames;
        line.AsSpan(input.Length, Reach * channels).CopyTo(line);
        return made;
    }

    static float Between(float a, float b, float c, float d, float part) =>
        b + part / 2 * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
}
