namespace Tarnwick.Tests.Engine;

public class MicrophoneTests
{
    [Fact]
    public void RecordedBlocksArriveInOrderUntilTheRecordingStops()
    {
        var clock = new HandClock();
        var process = new GameProcess("phone");
        clock.Add(process);
        float[] phrase = [.1f, .2f, .3f];
        process.Do(() => process.Use<Microphone>(new SyntheticMicrophone(phrase)));
        var microphone = process.The<Microphone>();
        var heard = new List<float[]>();

        process.Do(() => Assert.True(microphone.Start(16000, heard.Add)));
        clock.Run(1);
        Assert.Equal(.216f, microphone.Level, .001f);
        process.Do(microphone.Stop);
        clock.Run(1);

        Assert.InRange(heard.Count, 47, 50);
        Assert.All(heard, block => Assert.Equal(320, block.Length));
        Assert.Equal(heard.SelectMany(b => b), Enumerable.Range(0, heard.Count * 320).Select(i => phrase[i % 3]));
    }
}
