using Tarnwick.Lobby;

namespace Tarnwick.Tests.Services;

/// <summary>Somebody whom the host lets watch, with all services behind him.</summary>
public sealed class WatcherTests() : Quarter(watcher: "سارا")
{
    [Fact]
    public void HeSeesTheRunningMatchesAndWatchesOneOnHisOwnPhoneAlone()
    {
        var player = Phone("مهسا");
        Press(player, "Play");
        Town.Until(() => Sits(player), 40);
        Town.Clock.Run(2);

        var watcher = Phone(Watcher!.Name, Watcher);
        Press(watcher, "Play");
        Button? Watch() => watcher.Scenes.All<Button>().SingleOrDefault(static button => button is { Name: "Watch", Interactable: true, IsActive: true });
        Town.Until(() => Watch() is not null);
        // The narrator greets him first.
        Town.Clock.Run(15);
        watcher.Do(() => watcher.The<Input>().TapOn(Watch()!));
        Town.Until(() => Sits(watcher));
        Assert.Equal(10, watcher.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true).Length);

        var server = Assert.Single(Town.Servers);
        Assert.True(server.Has<MatchData>(out var match));
        Assert.False(match.IsWatchMan(Watcher.Id, ""));
        Assert.False(match.IsWatchMan(Watcher.Id, Watcher.Device));
        Assert.Empty(Town.Errors);
    }
}
