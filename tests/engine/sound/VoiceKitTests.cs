namespace Tarnwick.Tests.Engine;

public class VoiceKitTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("phone");

    public VoiceKitTests()
    {
        clock.Add(process);
        process.Scenes.Define("room", static () => []);
        process.Do(() => process.Scenes.Load("room").Detach("test"));
        clock.Run(.1);
    }

    [Fact]
    public void ARingBufferReturnsSamplesInOrderAndOnlyWholeBlocks()
    {
        var ring = new VoiceBuffer(8);
        var block = new float[3];
        var written = 0;
        ring.Add([++written, ++written]);
        Assert.Equal(0, ring.Get(block, 3));
        for (var read = 0; read < 999; read += 3)
        {
            // Writing and reading mostly wrap around at different times.
            ring.Add([++written, ++written, ++written]);
            Assert.Equal(3, ring.Get(block, 3));
            Assert.Equal([read + 1, read + 2, read + 3], block);
        }
        Assert.Equal(2, ring.Get(block, 0));
    }

    [Fact]
    public void SpeakersAreMixedAndIncompleteBlocksWait()
    {
        process.Do(() =>
        {
            var player = VoicePlayer.Create(addLowFilter: false);
            player.Add("a", new Queue<float[]>([[.1f, .2f], [.3f]]));
            player.Add("b", [.5f, .5f]);
            var stereo = new float[6];
            process.The<Sound>().Mix(stereo);
            Assert.Equal([.1f, .1f, .2f, .2f, .3f, .3f], stereo);
            process.The<Sound>().Mix(stereo.AsSpan(0, 4));
            Assert.Equal([.5f, .5f, .5f, .5f], stereo[..4]);
        });
    }

    [Fact]
    public void ARecorderNeedsAMicrophoneAndKeepsItsSamples()
    {
        process.Do(() =>
        {
            var deaf = VoiceRecorder.Create();
            deaf.StartRecord();
            Assert.False(deaf.isRecording);
            process.Use<Microphone>(new SyntheticMicrophone([.25f]));
        });
        VoiceRecorder? recorder = null;
        process.Do(() =>
        {
            recorder = VoiceRecorder.Create();
            recorder.StartRecord();
        });
        clock.Run(.1);
        // Another listener uses the microphone for a moment.
        process.Do(() => process.The<Microphone>().Start(16000, static _ => { }));
        process.Do(process.The<Microphone>().Stop);
        recorder!.GetRecordedData(new float[recorder.GetRecordedSizeData()]);
        clock.Run(.2);
        // A recording has the length at which a voice player plays it.
        var heard = new float[Sound.Rate / 10];
        Assert.Equal(heard.Length, recorder.GetRecordedData(heard));
        Assert.All(heard, static sample => Assert.Equal(.25f, sample));
        process.Do(() => recorder.Object.Destroy());
        clock.Run(.1);
        Assert.False(process.The<Microphone>().IsRecording);
    }
}
