namespace Tarnwick.Tests.Engine;

public class SoundTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("phone");
    readonly Sound sound;

    public SoundTests()
    {
        clock.Add(process);
        sound = process.The<Sound>();
        process.Scenes.Define("room", () => [new SceneObject("sounds")]);
        process.Do(() => process.Scenes.Load("room").Detach("test"));
        clock.Run(.1);
    }

    T Add<T>(T source) where T : AudioComponent
    {
        process.Do(() => process.Scenes.Active!.Child("sounds")!.Add(source));
        return source;
    }

    AudioSource Play(float[] samples, float volume = 1, string channel = "", bool loop = false, int rate = Sound.Rate)
    {
        var source = Add(new AudioSource { Clip = new("clip", samples, rate), Volume = volume, Channel = channel, Loop = loop });
        process.Do(source.Play);
        return source;
    }

    /// <summary>The left channel of the next frames.</summary>
    float[] Hear(int frames)
    {
        var stereo = new float[frames * 2];
        sound.Mix(stereo);
        var (left, right) = (stereo.Where((_, i) => i % 2 == 0).ToArray(), stereo.Where((_, i) => i % 2 == 1));
        Assert.Equal(left, right);
        return left;
    }

    static float[] Steady(float value, int frames = Sound.Rate) => [.. Enumerable.Repeat(value, frames)];

    [Theory]
    [InlineData(1, 1, 1, false, .75)]
    [InlineData(.5, 1, 1, false, .5)]
    [InlineData(1, .5, 1, false, .5)]
    [InlineData(1, 1, .5, false, .375)]
    [InlineData(1, 1, 4, false, 1)]
    [InlineData(1, 1, 1, true, 0)]
    public void AllVolumesAreMultipliedAndTheSumIsLimited(float own, float channel, float master, bool muted, float heard)
    {
        sound.Channel("music").Volume = channel;
        (sound.Volume, sound.Muted) = (master, muted);
        Play(Steady(.5f), own, "music");
        Play(Steady(.25f), 1, "effects");
        Assert.Equal(Steady(heard, 100), Hear(100));
    }

    [Fact]
    public void ALoopHasNoGapsAndItsLastRoundIsPlayedToTheEnd()
    {
        var source = Play([0, .25f, .5f, .75f], loop: true);
        Assert.Equal([0, .25f, .5f, .75f, 0, .25f, .5f], Hear(7));
        Assert.Equal([.75f, 0], Hear(2));
        source.Loop = false;
        Assert.Equal([.25f, .5f, .75f, 0, 0], Hear(5));
        process.Do(() => Assert.False(source.IsPlaying));
    }

    [Fact]
    public void AResampledLoopHasNoGaps()
    {
        var tone = new float[441];
        for (var i = 0; i < tone.Length; i++) tone[i] = .5f * MathF.Cos(MathF.Tau * i / 147);
        Play(tone, loop: true, rate: 44100);
        var heard = Hear(4800);
        for (var i = 0; i < heard.Length; i++) Assert.Equal(.5f * MathF.Cos(MathF.Tau * i / 160), heard[i], .01f);
    }

    [Fact]
    public void StoppingAndPausingFadeOut()
    {
        var source = Play(Steady(.5f));
        Hear(100);
        process.Do(source.Pause);
        AssertFade(Hear(1000));
        process.Do(() =>
        {
            Assert.False(source.IsPlaying);
            source.Resume();
            Assert.True(source.IsPlaying);
            Assert.Equal(1100, source.Time * Sound.Rate, 1e-6);
        });
        Assert.Equal(.5f, Hear(1000)[^1]);

        process.Do(source.Stop);
        process.Do(() => Assert.False(source.IsPlaying));
        AssertFade(Hear(1000));
        process.Do(source.Resume);
        Assert.Equal(Steady(0, 100), Hear(100));

        static void AssertFade(float[] heard)
        {
            Assert.InRange(heard[0], .49f, .5f);
            Assert.Equal(heard.OrderDescending(), heard);
            Assert.Equal(0, heard[^1]);
        }
    }

    [Fact]
    public void ASourceThatIsPlayedAgainIsHeardOnce()
    {
        var source = Play(Steady(.5f));
        Hear(1000);
        process.Do(source.Play);
        Hear(1000);
        Assert.Equal(.5f, Hear(1)[0]);
        process.Do(() => source.Object.Active = false);
        process.Do(source.Play);
        Hear(1000);
        Assert.Equal(0, Hear(1)[0]);
    }

    [Fact]
    public void WithoutASpeakerClipsStillEndInTime()
    {
        var once = Play(Steady(.5f, 2 * Sound.Rate));
        var again = Play(Steady(.5f, 2 * Sound.Rate), loop: true);
        clock.Run(1.5);
        process.Do(() => Assert.Equal((true, 1.5), (once.IsPlaying, Math.Round(once.Time, 1))));
        clock.Run(3601);
        process.Do(() => Assert.Equal((false, 0, true), (once.IsPlaying, once.Time, again.IsPlaying)));
    }

    [Fact]
    public void AStreamWaitsForLateSamplesAndCatchesUpAfterAStall()
    {
        var stream = Add(new AudioStream { Delay = .06 });
        void Push(float value) => stream.Push(Steady(value, 960));

        Push(.1f);
        Assert.Equal(Steady(0, 960), Hear(960));
        Push(.2f);
        Assert.Equal(Steady(0, 960), Hear(960));
        Assert.Equal(Steady(0, 960), Hear(960));
        Push(.3f);
        Assert.Equal([.1f, .2f, .3f, 0], new[] { Hear(960)[0], Hear(960)[959], Hear(960)[959], Hear(960)[0] });

        for (var i = 0; i < 50; i++) Push(i / 100f);
        Hear(2880);
        Assert.InRange(Hear(960)[0], .4f, .49f);
    }
}
