using SDL;

namespace Tarnwick.Tests.Engine;

/// <summary>The library for sound is the one for windows, and can only be started by one test at a time.</summary>
[Collection("Windows")]
public class SpeakerTests
{
    [Fact]
    public void TheSpeakerGoesOnHoweverOftenMicrophonesAreSought()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        var process = new GameProcess("phone");
        AudioStream? voice = null;
        process.Do(() =>
        {
            process.Scenes.Kept.Add(voice = new() { Delay = 0 });
        });
        using var speaker = new Speaker(process);
        process.Do(() =>
        {
            var microphone = new NativeMicrophone();
            for (var i = 0; i < 300; i++) Assert.NotEmpty(microphone.Names);
        });
        process.Do(() => voice!.Push(new float[Sound.Rate / 20]));
        Assert.True(SpinWait.SpinUntil(() => Left() == 0, TimeSpan.FromSeconds(5)));

        double Left()
        {
            var left = 0.0;
            process.Do(() => left = voice!.Waiting);
            return left;
        }
    }
}
