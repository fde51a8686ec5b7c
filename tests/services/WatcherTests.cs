using Tarnwick.Lobby;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>A player whom the host allows to watch matches, with all services.</summary>
public sealed class WatcherTests() : Quarter(watcher: "سارا")
{
    [Fact]
    public void AWatcherSeesTheRunningMatchesAndWatchesOne()
    {
        var player = Phone("مهسا");
        Press(player, "Play");
        Town.Until(() => IsInMatch(player), 40);
        Town.Clock.Run(2);

        var watcher = Phone(Watcher!.Name, Watcher);
        Press(watcher, "Play");
        Button? Watch() => watcher.Scenes.All<Button>().SingleOrDefault(static button => button is { Name: "Watch", Interactable: true, IsActive: true });
        Town.Until(() => Watch() is not null);
        // The narrator greets the player first.
        Town.Clock.Run(15);
        // The match has ended meanwhile: the player is told, and looks at the others.
        var windows = watcher.Scenes.Find<MasterWorkerInProgressMatchesHud>()!;
        watcher.Do(() => windows.JoinInProgressMatchFailed("gone"));
        Town.Until(() => Reads("این میز را نمی‌شود تماشا کرد"));
        Town.Clock.Run(.5);
        watcher.Do(() => watcher.The<Input>().Tap(new(5, 5)));
        Town.Until(() => !Reads("این میز را نمی‌شود تماشا کرد"));
        // He isn't in the queue, so he isn't asked whether to leave it.
        Press(watcher, "Back");
        Town.Clock.Run(2);
        Assert.DoesNotContain(watcher.Scenes.All<PopupGroup>(), static popup => popup.Request is not null);
        Press(watcher, "Play");
        Town.Until(() => Watch() is not null);
        Town.Clock.Run(1);
        watcher.Do(() => watcher.The<Input>().TapOn(Watch()!));
        Town.Until(() => IsInMatch(watcher));
        Town.Until(() => watcher.Scenes.Find<MasterWorkerPlayers>()?.GetAllPlayers(alive: true).Length == 10);

        var server = Assert.Single(Town.Servers);
        Assert.True(server.Has<MatchData>(out var match));
        Assert.False(match.IsWatchMan(Watcher.Id, ""));
        Assert.False(match.IsWatchMan(Watcher.Id, Watcher.Device));
        Assert.Empty(Town.Errors);

        bool Reads(string text) => watcher.Scenes.All<Label>().Any(label => label.IsActive && label.Canvas is not null && label.Text.Contains(text));
    }

    [Fact]
    public void AWatcherOnHisWayToFriendsIsOfferedNoMatches()
    {
        var watcher = Phone(Watcher!.Name, Watcher);
        watcher.Do(() => watcher.Scenes.Find<MasterWorkerCustomMatchHud>()!.AutoJoinLobby("gone", "", "Classic"));
        Town.Until(() => watcher.Scenes.All<PopupGroup>().Any(static popup => popup.Request?.GetPopupName() == "CantFindLobby"));
        Assert.DoesNotContain(watcher.Scenes.All<InProgressMatchesWindow>(), static window => window.IsVisible);
    }

    /// <summary>The moderators' password shows all roles.</summary>
    [Fact]
    public void APlayerWhoReturnsToAWatchedMatchGetsNoPassword()
    {
        var account = House.Friend("مهسا");
        var player = Play(account);
        var watcher = Phone(Watcher!.Name, Watcher);
        Press(watcher, "Play");
        Tap(watcher, static button => button is { Name: "Watch", Interactable: true, IsActive: true });
        Town.Until(() => IsInMatch(watcher));
        Assert.NotEqual("", PasswordOf(watcher));
        Assert.Equal("", PasswordOf(Return(player, account)));
    }

    [Fact]
    public void AWatcherCanComeBack()
    {
        Play(House.Friend("مهسا"));
        for (var time = 0; time < 2; time++)
        {
            var watcher = Phone(Watcher!.Name, Watcher);
            Press(watcher, "Play");
            Tap(watcher, static button => button is { Name: "Watch", Interactable: true, IsActive: true });
            Town.Until(() => IsInMatch(watcher), 20);
            watcher.Do(() => watcher.Quit());
            Town.Clock.Run(1);
            Town.Clock.Remove(watcher);
        }
    }

    [Fact]
    public void AWatcherWhoPlaysHimselfGetsNoPassword() => Assert.Equal("", PasswordOf(Return(Play(Watcher!), Watcher!)));

    static string PasswordOf(GameProcess phone) => phone.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.WatchManPass);

    GameProcess Play(Guest account)
    {
        var player = Phone(account.Name, account);
        Press(player, "Play");
        Town.Until(() => IsInMatch(player), 40);
        Town.Clock.Run(2);
        return player;
    }

    /// <summary>The player's program ends, and he comes back to his match with a new one.</summary>
    GameProcess Return(GameProcess player, Guest account)
    {
        player.Do(() => player.Quit());
        Town.Clock.Run(1);
        Town.Clock.Remove(player);
        var again = Phone(account.Name, account);
        Tap(again, static button => button.Canvas is not null && button.Text == "برمی‌گردم سر میز");
        Town.Until(() => IsInMatch(again), 20);
        return again;
    }

    void Tap(GameProcess phone, Func<Button, bool> which)
    {
        Town.Until(() => phone.Scenes.All<Button>().Any(which), 20);
        Town.Clock.Run(1);
        phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().First(which)));
    }
}
