using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

/// <summary>Fewer friends than roles in the deck they want to play.</summary>
public class LobbyCompanyTests
{
    readonly Town town = new(new() { Port = Town.Port, PlayersToStart = 10, LongestWait = 30 });
    readonly TalkSettings talk = new(Town.Port + 1);
    readonly LobbyPhone owner, friend;

    public LobbyCompanyTests()
    {
        town.Balancer.Use(talk);
        (owner, friend) = (town.Phone(1), town.Phone(2));
        foreach (var phone in (LobbyPhone[])[owner, friend])
        {
            phone.Hear<MessageJoinLobbySuccess>();
            phone.Hear<MessagePlayerStatusesChanged>();
            phone.Hear<MessageMatchPlayersChanged>();
            phone.Hear<MessageMatchStartFailed>();
        }
        owner.Connect(EnumConnectMatchType.Custom,
            new("Type", "Custom"), new("Action", "Create"), new("LobbyName", "میز ما"), new("MaxPlayer", 10), new("MinPlayer", 4),
            new("MaxWatchMan", 2), new("SetupId", "Hybird"), new("Deck", Deck(6)));
        town.Until(() => Players.Length == 1);
    }

    LobbyPlayerInfo[] Players => owner.Last<MessageMatchPlayersChanged>()?.LobbyPlayerGroupInfos[^1].PlayerInfos ?? [];
    CustomDynamicData Lobby => new("LobbyId", owner.Last<MessageJoinLobbySuccess>()!.LobbyId);
    CustomDynamicData Key => new("HostKey", owner.Last<MessagePlayerStatusesChanged>()!.PermissionKey);

    string Deck(int players, string variant = "Classic")
    {
        var deck = "";
        town.Balancer.Do(() => deck = DataFile.Read<DeckInformation[]>($"decks/{variant}")!.First(deck => deck.Roles.Length == players).Write());
        return deck;
    }

    void Start() => owner.Send(CustomCommandNames.StartMatch, Lobby, Key);
    void Move(string group) => owner.Send(CustomCommandNames.ChangePlayerGroup, Lobby, Key, new("TargetUniqId", friend.Id), new("GroupName", group));

    [Fact]
    public void RegularsFillEmptySeatsAndMakeRoomForFriends()
    {
        town.Clock.Run(60);
        Assert.Single(Players);
        Start();
        town.Until(() => Players.Length == 6);
        Assert.Equal(CustomMatchErrors.PlayersAreLessThatDeckRoles, owner.Last<MessageMatchStartFailed>()!.ErrorCode);
        Assert.Empty(town.Servers);

        friend.Connect(EnumConnectMatchType.Custom, new("Type", "Custom"), new("Action", "Join"), Lobby);
        town.Until(() => Players.Any(player => player.UniqId == friend.Id));
        Assert.Equal(6, Players.Length);
        friend.Send(CustomCommandNames.SetReadyState, Lobby, new("ReadyState", true));
        // The new deck has more roles, so the owner is asked again whether regulars should come.
        owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, Key, new("SetupId", "Hybird"), new("Deck", Deck(12)));
        Start();
        town.Until(() => Players.Length == 12);
        // A spectator gets a seat, too.
        Move("WatchMan");
        town.Until(() => Players.Length == 11);
        Start();
        town.Until(() => Players.Length == 12);
        Move("Player");
        town.Until(() => Players.Any(player => player.UniqId == friend.Id));
        Start();
        town.Until(() => owner.IsInMatch && friend.IsInMatch);

        Assert.True(town.Servers.Single().Has<MatchData>(out var match));
        // The deck decides the variant, whatever the phone calls it.
        Assert.Equal((MatchType.Party, "Classic", 12), (match.MatchType, match.SetupName, match.DisplayNames.Distinct().Count()));
        // Friends can talk before the match, and still after its server has ended.
        string[] channels = [Lobby.value.stringValue, match.MatchId];
        town.Servers[0].Quit();
        town.Clock.Run(5);
        Assert.All(channels, channel => Assert.Equal((true, false), (talk.Rooms.Admits(channel, friend.Id), talk.Rooms.Admits(channel, "stranger"))));
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void AFriendInheritsATableWithRegulars()
    {
        Start();
        town.Until(() => Players.Length == 6);
        friend.Connect(EnumConnectMatchType.Custom, new("Type", "Custom"), new("Action", "Join"), Lobby);
        town.Until(() => Players.Any(player => player.UniqId == friend.Id));
        owner.Send(CustomCommandNames.LeaveLobby, Lobby);
        town.Until(() => friend.Last<MessagePlayerStatusesChanged>()?.Statuses.GetValueOrDefault(friend.Id, -1) == 0);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void RegularsLeaveWhenTheDeckGetsSmaller()
    {
        Start();
        town.Until(() => Players.Length == 6);
        Assert.Single(owner.Last<MessagePlayerStatusesChanged>()!.Statuses);
        owner.Send(CustomCommandNames.ChangeLobbySetting, Lobby, Key, new("SetupId", "Hybird"), new("Deck", Deck(4, "Sniper")));
        town.Until(() => Players.Length == 4);
        Start();
        town.Until(() => owner.IsInMatch);
        // The classic variant has the same roles, but different nights.
        Assert.True(town.Servers.Single().Has<MatchData>(out var match));
        Assert.Equal("Sniper", match.SetupName);
        Assert.Empty(town.Errors);
    }
}
