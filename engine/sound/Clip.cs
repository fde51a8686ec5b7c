using NVorbis;

namespace Tarnwick.Engine;

/// <summary>A sound that can be played many times. It is decoded only as far as it has been played.</summary>
public sealed class Clip
{
    readonly Func<float[], int> read;
    readonly Resampler resampler;
    readonly int channels;
    short[] samples = [];
    float[] block = [], converted = [], beginning = [];
    int readyCount;

    /// <param name="read">Fills a block with the next interleaved samples and returns their number; 0 at the end.</param>
    internal Clip(string name, int rate, int channels, long frames, Func<float[], int> read)
    {
        if (rate is < 1000 or > 400_000 || channels is < 1 or > 8) throw new InvalidDataException($"it has {channels} channels at {rate} Hz");
        (Name, this.channels, this.read) = (name, channels, read);
        Length = frames / (double)rate;
        if (Length is < 0 or > 3600) throw new InvalidDataException($"it would last {Length:0} seconds");
        Frames = (int)Math.Round(Length * Sound.Rate);
        resampler = new(rate, Sound.Rate, channels);
    }

    public Clip(string name, float[] samples, int rate, int channels = 1)
        : this(name, rate, channels, samples.Length / channels, Reader(samples)) { }

    public string Name { get; }

    /// <summary>Seconds from start to end.</summary>
    public double Length { get; }

    internal int Frames { get; }

    /// <summary>Reads a WAV or OGG Vorbis file from any path. If it can't be read, logs that and returns null.</summary>
    public static Clip? Load(string path)
    {
        try
        {
            var (name, file) = (Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path));
            return file switch
            {
                [(byte)'R', (byte)'I', (byte)'F', (byte)'F', ..] => Wav.Read(name, file),
                [(byte)'O', (byte)'g', (byte)'g', (byte)'S', ..] => Vorbis(name, file),
                _ => throw new InvalidDataException("it is neither WAV nor OGG Vorbis"),
            };
        }
        catch (Exception e)
        {
            GameProcess.Current.Log.Error("Sound", $"The sound {path} can't be read: {e.Message}");
            return null;
        }
    }

    static Clip Vorbis(string name, byte[] file)
    {
        var reader = new VorbisReader(new MemoryStream(file));
        return new(name, reader.SampleRate, reader.Channels, reader.TotalSamples, block => reader.ReadSamples(block));
    }

    static Func<float[], int> Reader(float[] samples)
    {
        var next = 0;
        return block =>
        {
            var count = Math.Min(block.Length, samples.Length - next);
            Array.Copy(samples, next, block, 0, count);
            next += count;
            return count;
        };
    }

    /// <summary>Copies stereo frames, starting at a position.</summary>
    internal void CopyTo(Span<float> stereo, int frame)
    {
        Decode(frame + stereo.Length / 2);
        var right = channels > 1 ? 1 : 0;
        for (int i = 0, at = frame * channels; i < stereo.Length; i += 2, at += channels)
        {
            stereo[i] = samples[at] / 32768f;
            stereo[i + 1] = samples[at + right] / 32768f;
        }
    }

    void Decode(int frames)
    {
        if (samples.Length == 0)
        {
            samples = new short[Frames * channels];
            block = new float[2048 * channels];
            converted = new float[resampler.Most(block.Length)];
        }
        while (readyCount < frames * channels)
        {
            var count = read(block);
            if (readyCount == 0) beginning = block[..(Resampler.Reach * channels)];
            if (count == 0)
            {
                // After the end the clip continues with its start, for seamless loops. Missing parts of a broken file are silent.
                Array.Clear(block);
                beginning.CopyTo(block, 0);
                beginning = [];
                count = block.Length;
            }
            count = Math.Min(resampler.Convert(block.AsSpan(0, count), converted), samples.Length - readyCount);
            for (var i = 0; i < count; i++) samples[readyCount++] = ToShort(converted[i]);
        }
    }

    internal static short ToShort(float sample) => (short)Math.Clamp(MathF.Round(sample * 32768), short.MinValue, short.MaxValue);
}
