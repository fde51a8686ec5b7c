using System.Buffers.Binary;

namespace Tarnwick.Tests.Engine;

public sealed class ClipTests : IDisposable
{
    readonly GameProcess process = new("phone");
    readonly List<string> errors = [];
    readonly string folder = Directory.CreateTempSubdirectory("clips-").FullName;

    public ClipTests() => process.Log.Written.Add(entry => errors.Add(entry.Text));

    public void Dispose() => Directory.Delete(folder, true);

    Clip? Load(byte[] file)
    {
        var path = Path.Combine(folder, "clip");
        File.WriteAllBytes(path, file);
        Clip? clip = null;
        process.Do(() => clip = Clip.Load(path));
        return clip;
    }

    float[] Hear(Clip clip, int frames)
    {
        var stereo = new float[frames * 2];
        process.Do(() =>
        {
            var source = new AudioSource { Clip = clip };
            process.Scenes.Keep(new SceneObject { Components = [source] });
            source.Play();
            process.The<Sound>().Mix(stereo);
        });
        return stereo;
    }

    [Theory]
    [InlineData(1, 8)]
    [InlineData(1, 16)]
    [InlineData(1, 24)]
    [InlineData(1, 32)]
    [InlineData(3, 32)]
    public void AWavFileIsReadAsItWasWritten(short kind, short bits)
    {
        float[] samples = [0, .5f, -.5f, .25f, -1, .125f];
        using var file = new MemoryStream();
        file.Write(Wav.Write([], Sound.Rate, 2).AsSpan(0, 36));
        file.Write("LIST\u0003\0\0\0abc\0data"u8);
        file.Write([(byte)(samples.Length * bits / 8), 0, 0, 0]);
        var value = new byte[4];
        foreach (var sample in samples)
        {
            if (kind == 3) BinaryPrimitives.WriteSingleLittleEndian(value, sample);
            else BinaryPrimitives.WriteInt32LittleEndian(value, (int)(sample * int.MaxValue) + (bits == 8 ? int.MinValue : 0));
            file.Write(value.AsSpan(4 - bits / 8));
        }
        var bytes = file.ToArray();
        (bytes[20], bytes[34]) = ((byte)kind, (byte)bits);

        var heard = Hear(Load(bytes)!, 4);
        Assert.All(samples.Zip(heard), pair => Assert.Equal(pair.First, pair.Second, .01f));
        Assert.Equal([0, 0], heard[6..]);
    }

    [Fact]
    public void AVorbisFileIsDecodedWhileItPlays()
    {
        var clip = Load(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "engine/sound/tone.ogg")))!;
        Assert.Equal(.25, clip.Length, .001);
        // A tone of 441 Hz at half of the greatest loudness.
        var heard = Hear(clip, 12000).Where((_, i) => i % 2 == 0).ToArray()[1000..11000];
        Assert.InRange(heard.Zip(heard[1..]).Count(pair => pair.First < 0 && pair.Second >= 0), 91, 93);
        Assert.InRange(heard.Max(), .47f, .53f);
    }

    [Fact]
    public void AnUnreadableSoundIsReportedAndGivesNoClip()
    {
        var whole = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "engine/sound/tone.ogg"));
        var wav = Wav.Write([1, 1], 48000);
        wav[22] = 0;
        byte[][] files = [[], "<html>"u8.ToArray(), "RIFF"u8.ToArray(), "OggS"u8.ToArray(), whole[..100], whole[..2500], wav];
        foreach (var file in files) Assert.Null(Load(file));
        Assert.Equal(files.Length, errors.Count);
        Assert.All(errors, error => Assert.StartsWith($"The sound {folder}/clip can't be read: ", error));
    }
}
