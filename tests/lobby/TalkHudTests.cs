using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public class TalkHudTests
{
    [Fact]
    public void SwitchingToAnotherProgramMutesThePlayer()
    {
        var (clock, phone, muted) = (new HandClock(), new GameProcess("phone"), new List<bool>());
        TalkBar bar = null!;
        clock.Add(phone);
        phone.Do(() =>
        {
            phone.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [new PublicData { dataHandler = new([]) }] });
            bar = new();
            phone.Scenes.Kept.Add(WorkerScene.Lasting([new MasterWorkerStaticsInitiator(), new MasterWorkerGlobalCommunicationHud { bar = bar }]));
        });
        // The meter needs some seconds to fill.
        clock.Run(6);
        phone.Do(() =>
        {
            MasterJobManager.SubscriptJob(this, (MasterJobGlobalMicrophoneSetActive job) => muted.Add(job.Mute));
            bar.Microphone.Held!(true);
            bar.Lock.Pressed!();
            bar.Microphone.Held!(false);
        });
        Assert.Equal([false], muted);
        phone.Do(() => phone.The<WindowFocus>().Changed.Raise(false));
        Assert.Equal([false, true], muted);
    }
}
