using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public class TalkHudTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly List<bool> muted = [];
    TalkBar bar = null!;

    public TalkHudTests()
    {
        clock.Add(phone);
        phone.Do(() =>
        {
            phone.Scenes.Kept.Add(new SceneObject("Blackboard")
            {
                Components = [new PublicData { dataHandler = new([new("CommunicationStatus", (int)TalkState.LoggedIn)]) }],
            });
            bar = new();
            phone.Scenes.Kept.Add(WorkerScene.Lasting([new MasterWorkerStaticsInitiator(), new MasterWorkerGlobalCommunicationHud { bar = bar }]));
        });
        // The meter needs some seconds to fill.
        clock.Run(6);
        phone.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobGlobalMicrophoneSetActive job) => muted.Add(job.Mute)));
    }

    [Fact]
    public void SwitchingToAnotherProgramMutesThePlayer()
    {
        phone.Do(() =>
        {
            bar.Microphone.Held!(true);
            bar.Lock.Pressed!();
            bar.Microphone.Held!(false);
        });
        Assert.Equal([false], muted);
        phone.Do(() => phone.The<WindowFocus>().Changed.Raise(false));
        Assert.Equal([false, true], muted);
    }

    [Fact]
    public void AMouseKeepsTheMicrophoneOpenByTheLockAlone()
    {
        Assert.True(bar.Lock.Active);
        phone.Do(bar.Lock.Press);
        clock.Run(1);
        Assert.Equal([false], muted);
        phone.Do(bar.Lock.Press);
        Assert.Equal([false, true], muted);
    }

    [Theory]
    [InlineData(true, "بقیه صدایت را می‌شنوند.")]
    [InlineData(false, "میکروفونت وصل نیست.")]
    public void ATalkingPlayerLearnsWhetherHeIsHeard(bool hasMicrophone, string hint)
    {
        phone.Do(() =>
        {
            if (hasMicrophone) phone.Use<Microphone>(new SyntheticMicrophone([0]));
            phone.The<Microphone>().Start(16000, static _ => { });
            bar.Microphone.Held!(true);
        });
        Assert.Contains(bar.Below<Label>(), label => label.Text == hint);
    }

    void Hold(bool held) => phone.Do(() => bar.Microphone.Held!(held));

    /// <summary>Whether the player reads that he needs a pause.</summary>
    bool IsTold() => bar.Below<Label>().Any(static label => label.Text == "صدایت را نمی‌شنوند؛ کمی بعد دوباره بزن.");

    /// <summary>He would go on holding the button, and think that the others hear him.</summary>
    [Fact]
    public void WhoeverNeedsAPauseBeforeHeCanTalkIsTold()
    {
        Hold(true);
        clock.Run(4);
        Assert.False(IsTold());
        // His time runs out while he talks.
        clock.Run(2);
        Assert.True(IsTold());
        Hold(false);
        Assert.False(IsTold());
        // He goes on too early.
        Hold(true);
        Assert.True(IsTold());
        Hold(false);
        clock.Run(4);
        Hold(true);
        Assert.False(IsTold());
        Assert.Equal([false, true, false], muted);
    }

    /// <summary>The lock leaves the player's hands free, so he can't let go of a button to read that he may talk again.</summary>
    [Fact]
    public void WhoeverTalksByTheLockIsToldWhenHisPauseIsOver()
    {
        phone.Do(bar.Lock.Press);
        clock.Run(6);
        Assert.True(IsTold());
        clock.Run(3);
        Assert.False(IsTold());
    }

    /// <summary>Nobody hears a player who goes on holding the button after his time was over, however long he waits.</summary>
    [Fact]
    public void WhoeverHoldsTheButtonHasToPressItAgainAfterAPause()
    {
        Hold(true);
        clock.Run(10);
        Assert.True(IsTold());
        Assert.Equal([false, true], muted);
    }
}
