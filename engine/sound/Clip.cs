using NVorbis;

namespace Tarnwick.Engine;

/// <summary>A sound that can be played any number of times. It is decoded only as far as anyone has listened.</summary>
public sealed class Clip
{
    readonly Func<float[], int> read;
    readonly Resampler resampler;
    readonly int channels;
    short[] samples = [];
    float[] block = [], converted = [], start = [];
    int ready;

    /// <param name="read">Fills a block with the next interleaved samples and tells how many there were; 0 at the end.</param>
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

    /// <summary>Seconds from its start to its end.</summary>
    public double Length { get; }

    internal int Frames { get; }

    /// <summary>Reads a WAV or OGG Vorbis file from anywhere; none when it can't be read, which is logged.</summary>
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

    /// <summary>Copies frames for two ears from a place on.</summary>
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
        while (ready < frames * channels)
        {
            var count = read(block);
            if (ready == 0) start = block[..(Resampler.Reach * channels)];
            if (count == 0)
            {
                // The start follows the end, so that a loop has no seam. What a broken file lacks is silence.
                Array.Clear(block);
                start.CopyTo(block, 0);
                start = [];
                count = block.Length;
            }
            count = Math.Min(resampler.Convert(block.AsSpan(0, count), converted), samples.Length - ready);
            for (var i = 0; i < count; i++) samples[ready++] = ToShort(converted[i]);
        }
    }

    internal static short ToShort(float sample) => (short)Math.Clamp(MathF.Round(sample * 32768), short.MinValue, short.MaxValue);
}
