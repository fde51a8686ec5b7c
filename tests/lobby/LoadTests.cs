using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public sealed class LoadTests
{
    [Fact]
    public void ASlowRequestDoesNotChangeTheNextPage()
    {
        var (process, clock) = (new GameProcess("phone"), new HandClock());
        clock.Add(process);
        var (slow, quick) = (new TaskCompletionSource<VellLogoutJobCallback>(), new TaskCompletionSource<VellLogoutJobCallback>());
        LobbyWindow? window = null;
        List<string> shown = [];
        process.Do(() =>
        {
            process.Scenes.Kept.Add(new Canvas { Children = [window = new("Test", "")] });
            window.ShowNow();
            window.Load(() => slow.Task, _ => shown.Add("old")).Detach(window);
            window.Load(() => quick.Task, _ => shown.Add("new")).Detach(window);
        });
        clock.Run(1);
        Assert.True(window!.Note.Active);
        process.Do(() => quick.SetResult(new(true, VellErrorCode.Ok)));
        process.Do(() => slow.SetResult(new(false, VellErrorCode.PostFailed)));
        clock.Run(1);
        Assert.Equal(["new"], shown);
        Assert.False(window.Note.Active);
    }
}
