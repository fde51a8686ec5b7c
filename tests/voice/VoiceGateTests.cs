using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

public class VoiceGateTests
{
    /// <summary>The speech with noise that is softer by some decibels, after three seconds of noise alone.</summary>
    static float[] InNoise(float[] speech, double decibels)
    {
        var random = new Random(5);
        var loudness = Math.Sqrt(speech.Where(static s => Math.Abs(s) > .02f).Average(static s => s * s));
        var noise = (float)(loudness * Math.Pow(10, -decibels / 20) * Math.Sqrt(3));
        return [.. new float[3 * VoiceCodec.Rate].Concat(speech).Select(sample => sample + noise * (random.NextSingle() * 2 - 1))];
    }

    [Theory]
    [InlineData(60)]
    [InlineData(20)]
    public void WordsAreSentCompletelyAndNoiseIsNot(double decibels)
    {
        var sent = new HashSet<int>();
        var mouth = new VoiceMouth(frame => sent.Add(VoiceFrame.Read(frame).Number)) { IsOpen = true };
        foreach (var block in InNoise(Speech.Samples, decibels).Chunk(VoiceCodec.FrameSamples).SkipLast(1)) mouth.Hear(block);

        Assert.DoesNotContain(sent, static number => number is > 50 and < 150);
        var loudest = Speech.Samples.Max();
        var spoken = Speech.Samples.Chunk(VoiceCodec.FrameSamples).SkipLast(1).Select((block, i) => (Number: i + 151, Loud: block.Max() > loudest / 30))
            .Where(static block => block.Loud).Select(static block => block.Number);
        Assert.Empty(spoken.Except(sent));
    }
}
