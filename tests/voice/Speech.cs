using NVorbis;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

/// <summary>Ten seconds of Persian speech, and how similar two recordings of it are.</summary>
static class Speech
{
    const int Bands = 8, Step = VoiceCodec.Rate / 100;

    /// <summary>The samples, at the sample rate of voices.</summary>
    public static readonly float[] Samples = Read();

    static float[] Read()
    {
        using var file = new VorbisReader(Path.Combine(AppContext.BaseDirectory, "voice", "speech.ogg"));
        var samples = new float[file.TotalSamples];
        for (int at = 0, count; (count = file.ReadSamples(samples, at, samples.Length - at)) > 0;) at += count;
        return samples;
    }

    /// <summary>Converts stereo output to one channel at the sample rate of voices.</summary>
    public static float[] Mono(IReadOnlyList<float> stereo)
    {
        const int Each = Sound.Rate / VoiceCodec.Rate;
        var mono = new float[stereo.Count / 2 / Each];
        for (var i = 0; i < mono.Length; i++)
            for (var j = 0; j < Each; j++) mono[i] += stereo[(i * Each + j) * 2] / Each;
        return mono;
    }

    /// <summary>Correlation of the loudness in eight bands, from -1 to 1, and the recording's delay in seconds.</summary>
    public static (double Likeness, double Delay) Compare(float[] original, float[] recording)
    {
        var (a, b) = (Loudness(original), Loudness(recording));
        return Enumerable.Range(0, 60).Select(late => (Likeness: Correlation(a, b, late), Delay: late / 100.0)).Max();
    }

    /// <summary>Logarithm of each band's loudness, every 10 ms.</summary>
    static double[][] Loudness(float[] samples) =>
        [.. Enumerable.Range(0, Bands).Select(band => Loudness(samples, 200 * Math.Pow(4800 / 200.0, band / (Bands - 1.0))))];

    static double[] Loudness(float[] samples, double hertz)
    {
        // A resonator that passes only frequencies near its own.
        var turn = Math.Tau * hertz / VoiceCodec.Rate;
        var width = Math.Sin(turn) / 4;
        double a1 = -2 * Math.Cos(turn) / (1 + width), a2 = (1 - width) / (1 + width), b0 = width / (1 + width);
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        var powers = new double[samples.Length / Step];
        for (var i = 0; i < powers.Length * Step; i++)
        {
            var y = b0 * (samples[i] - x2) - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, samples[i], y1, y);
            powers[i / Step] += y * y / Step;
        }
        return [.. powers.Select(static power => Math.Log(power + 1e-7))];
    }

    static double Correlation(double[][] a, double[][] b, int late)
    {
        var pairs = a.SelectMany((band, i) =>
        {
            var count = Math.Min(band.Length, b[i].Length - late);
            var (meanA, meanB) = (band.Take(count).Average(), b[i].Skip(late).Take(count).Average());
            return Enumerable.Range(0, count).Select(t => (A: band[t] - meanA, B: b[i][t + late] - meanB));
        }).ToArray();
        return pairs.Sum(static p => p.A * p.B) / Math.Sqrt(pairs.Sum(static p => p.A * p.A) * pairs.Sum(static p => p.B * p.B));
    }
}
