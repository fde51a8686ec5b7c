using Tarnwick.Devtools;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Content;

public class SoundContentTests
{
    [Fact]
    public void EverySoundFileMatchesTheStudiosOutputAndIsSofterThanVoices()
    {
        Assert.Equal([.. Enum.GetNames<MatchSound>().Append("Press").Append("Crickets").Append("Lobby").Order()], SoundStudio.Names.Order());
        foreach (var name in SoundStudio.Names)
        {
            var (kept, made) = (Samples(File.ReadAllBytes(Tarnwick.Engine.Content.PathOf($"sounds/{name}.wav"))), Samples(SoundStudio.Make(name)));
            Assert.Equal(made.Length, kept.Length);
            // Another machine may round differently.
            Assert.All(kept.Zip(made), static pair => Assert.InRange(pair.First - pair.Second, -3, 3));
            Assert.InRange(kept.Max(static sample => Math.Abs((int)sample)), 1000, short.MaxValue / 2);
        }
    }

    static short[] Samples(byte[] wav) => System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(wav.AsSpan(44)).ToArray();
}
