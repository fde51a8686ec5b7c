using System.Runtime.InteropServices;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

public class RecordingTests
{
    /// <param name="returns">Whether the speaker's phone is restarted half-way.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARecordingIsClearDespiteLostAndForgedFrames(bool returns)
    {
        var clock = new HandClock();
        var server = new GameProcess("server");
        clock.Add(server);
        var recorder = new AudioRenderer();
        VoiceMouth Phone(int counted) => new(frame =>
        {
            var number = VoiceFrame.Read(frame).Number;
            if (number % 10 != 0) recorder.Add(counted + number, frame[VoiceFrame.Head..].ToArray());
        })
        {
            IsOpen = true,
        };
        var mouth = Phone(counted: 5000);
        server.Do(recorder.StartRecord);
        foreach (var (index, block) in Speech.Samples.Chunk(VoiceCodec.FrameSamples).SkipLast(1).Index())
        {
            if (returns && index == 300) mouth = Phone(counted: 0);
            server.Do(() => mouth.Hear(block));
            clock.Run(.02);
        }
        server.Do(() =>
        {
            recorder.Add(int.MaxValue, [1, 2, 3]);
            recorder.Add(int.MinValue, [1, 2, 3]);
            recorder.EndRecord();
        });
        var file = server.The<DataFolder>().PathOf("said.wav");
        Assert.True(clock.Await(server, () => recorder.Save(file)));

        var samples = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(file).AsSpan(44)).ToArray().Select(static sample => sample / 32768f);
        var heard = Speech.Mono([.. samples.SelectMany(static sample => new[] { sample, sample })]);
        Assert.InRange(heard.Length / (double)VoiceCodec.Rate, 10, 12.5);
        // The recording begins with the first word.
        var silence = Speech.Samples.Take(VoiceCodec.Rate).TakeWhile(static sample => Math.Abs(sample) < .01f).Count() - 5 * VoiceCodec.FrameSamples;
        Assert.InRange(Speech.Compare(Speech.Samples[silence..], heard).Likeness, .85, 1);
        // Nothing of it is left in the next one.
        server.Do(recorder.StartRecord);
        Assert.False(recorder.ThereIsData);
    }
}
