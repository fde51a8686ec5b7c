using Tarnwick.Look;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Framework;

public class SoundChannelTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly Clip music = Steady("music"), effect = Steady("effect");

    public SoundChannelTests()
    {
        phone.Use(Controls.Theme);
        phone.Do(() =>
        {
            phone.Scenes.Kept.Add(StarterScene.Lasting());
            phone.The<Resources>().Add("effect", effect);
        });
        clock.Add(phone);
        clock.Run(.1);
    }

    static Clip Steady(string name) => new(name, [.. Enumerable.Repeat(.25f, Sound.Rate)], Sound.Rate);

    void Do(IMasterJobArgs job) => clock.Ask(phone, job);

    AudioSource Play(Clip clip, bool beside = false, bool loop = false) =>
        clock.Ask(phone, new MasterJobSoundPlay(EnumSoundSourceType.Background, clip, beside, loop)).Source!;

    AudioSource? Pause(bool pause) => clock.Ask(phone, new MasterJobSoundPauseResume(EnumSoundSourceType.Background, pause)).Source;

    /// <summary>Loudness once all changes have settled; 1 is one clip.</summary>
    double Hear()
    {
        var stereo = new float[2000];
        phone.The<Sound>().Mix(stereo);
        return Math.Round(stereo[^1] / .25, 3);
    }

    [Fact]
    public void AChannelPlaysOneMainClipAndShortOnesBesideIt()
    {
        var channel = Play(effect, loop: true);
        Assert.Same(channel, Play(music, loop: true));
        Assert.Equal((music, true), (channel.Clip, channel.Loop));
        Do(new MasterJobSetVolume(EnumSoundSourceType.Background, .5f));
        Assert.Equal(.5, Hear());

        // A clip played beside the other isn't faded, and ends the loop.
        Assert.Same(channel, Play(effect, beside: true, loop: true));
        Assert.Equal((music, false), (channel.Clip, channel.Loop));
        Assert.Equal(1.5, Hear());
        clock.Run(1.1);
        Assert.Equal(.5, Hear());

        Pause(true);
        Hear();
        Assert.Equal(0, Hear());
        Pause(false);
        Assert.Equal(.5, Hear());
        Do(new MasterJobSoundStop(EnumSoundSourceType.Background));
        Assert.Same(channel, Pause(false));
        Hear();
        Assert.Equal(0, Hear());
        Play(music);
        Assert.Equal(.5, Hear());
    }

    [Fact]
    public void ASoundCanPlayWhenItsObjectIsEnabledOrDisabled()
    {
        SceneObject Noisy(EnumSoundPlayTimeType time) => new()
        {
            Components = [new SoundPlayerObject { vellSound = new(EnumSoundSourceType.Fx, new("effect"), createInstance: true), fireTime = time }],
        };
        SceneObject[] things = [Noisy(EnumSoundPlayTimeType.None), Noisy(EnumSoundPlayTimeType.OnEnable), Noisy(EnumSoundPlayTimeType.OnDisable)];
        phone.Do(() =>
        {
            foreach (var thing in things) phone.Scenes.Kept.Add(thing);
        });
        Assert.Equal(1, Hear());
        phone.Do(() =>
        {
            foreach (var thing in things) thing.Active = false;
        });
        Assert.Equal(2, Hear());
        phone.Do(things[0].Get<SoundPlayerObject>()!.PlaySound);
        Assert.Equal(3, Hear());
    }

    [Fact]
    public void AMutedPhoneStartsSilently()
    {
        var next = new GameProcess("next");
        next.Do(() =>
        {
            next.The<Preferences>().Set("Sounds are silent", 1);
            next.Scenes.Kept.Add(StarterScene.Lasting());
            Assert.Equal(0, next.The<Sound>().Channel(SilenceKey.Channel).Volume);
        });
    }

    [Fact]
    public void TouchedButtonsSoundUntilAKeyMutesAll()
    {
        phone.Do(() =>
        {
            var button = new Button("x");
            phone.The<Resources>().Add("Press", effect);
            phone.Scenes.Kept.Add(new Canvas { Children = [button] });
            phone.The<Input>().TapOn(button);
        });
        Assert.Equal(1, Hear());

        Strike();
        Hear();
        Assert.Equal(0, Hear());
        Assert.True(phone.The<Preferences>().Has("Sounds are silent"));
        Strike();
        Hear();
        Assert.Equal(1, Hear());
        // On a Mac, this minimises the window.
        Strike(Modifiers.Control);
        Hear();
        Assert.Equal(1, Hear());

        void Strike(Modifiers modifiers = Modifiers.None)
        {
            phone.Do(() =>
            {
                phone.The<Input>().KeyDown(Key.M, modifiers);
                phone.The<Input>().KeyUp(Key.M);
            });
            clock.Run(.05);
        }
    }
}
