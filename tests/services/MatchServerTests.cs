using Tarnwick.Scenes;
using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

public class MatchServerTests
{
    static Town TownForOne() => new(new() { Port = Town.Port, PlayersToStart = 1, Agents = ["player-7", "player-8"] });

    static List<string> Failures(LobbyPhone phone)
    {
        var failures = new List<string>();
        phone.Find<MasterWorkerInProgressMatches>().onJoinMatchFailed.Add(failed => failures.Add(failed.MatchId));
        return failures;
    }

    [Fact]
    public void OnlyPlayersOfAMatchCanReturnToIt()
    {
        var town = TownForOne();
        var player = town.Phone(1);
        player.Queue();
        town.Until(() => player.IsInMatch);
        var match = player.Match!.MatchId;
        town.Clock.Remove(player.Process);

        var (returned, thief, stranger) = (town.Phone(1), town.Phone(1, "another device"), town.Phone(2));
        List<string>[] failures = [Failures(returned), Failures(thief), Failures(stranger)];
        CustomDynamicData[] wish = [new("Type", "InProgress"), new("MatchId", match)];
        foreach (var phone in (LobbyPhone[])[thief, stranger, returned])
        {
            phone.Connect(EnumConnectMatchType.Reconnect, wish);
            town.Clock.Run(0.5);
        }
        town.Until(() => returned.IsInMatch);

        Assert.Equal([0, 1, 1], failures.Select(list => list.Count));
        Assert.Null(thief.Match);
        Assert.Null(stranger.Match);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void APhoneFindsItsMatchAtTheServicesAddress()
    {
        var town = TownForOne();
        var phone = town.Phone(1);
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Random, "192.0.2.7", Town.Port, phone.Id, phone.Name, phone.Device, "", 0, 0, [new("Type", "Random")])).Detach("test"));
        town.Until(() => phone.Match is not null);
        Assert.Equal("192.0.2.7", phone.Match!.Ip);
    }

    [Fact]
    public void ACrashedMatchServerIsReported()
    {
        var town = TownForOne();
        town.ServersFail = true;
        var (first, second) = (town.Phone(1), town.Phone(2));
        var (early, late) = (Failures(first), Failures(second));
        var lost = 0;
        first.Find<MasterWorkerClientNetwork>().disconnectEvent.Add(_ => lost++);
        first.Queue();
        town.Until(() => early.Count == 1 && lost == 1);
        Assert.Contains("did not start in time", Assert.Single(town.Errors));

        town.ServersFail = false;
        first.Queue();
        town.Until(() => first.IsInMatch);
        town.Servers[^1].Quit(code: 139);
        town.Clock.Run(0.5);
        second.Connect(EnumConnectMatchType.Reconnect, new("Type", "InProgress"), new("MatchId", first.Match!.MatchId));
        town.Until(() => late.SequenceEqual([first.Match.MatchId]));
    }

    /// <summary>Content with a slip in it counts as missing, which is noticed when the players already sit.</summary>
    [Fact]
    public void AMatchThatCannotBeSetUpEnds()
    {
        var server = new GameProcess("server");
        server.Use(new MatchData { MatchId = "1", Port = 0, SetupName = "Missing", UniqIds = ["1"], deviceIds = ["1"] });
        Assert.Throws<InvalidDataException>(() => server.Do(() => SetupScene.Compose("Missing")));
        Assert.Equal(1, server.ExitCode);
    }

    [Fact]
    public void TheHostLimitsTheNumberOfMatches()
    {
        var town = new Town(new() { Port = Town.Port, PlayersToStart = 1, LongestWait = 0, MostMatches = 1 });
        var (first, second) = (town.Phone(1), town.Phone(2));
        var refused = Failures(second);
        first.Queue();
        town.Until(() => first.IsInMatch);
        second.Queue();
        town.Until(() => refused.Count == 1);
        Assert.Single(town.Servers);

        town.Servers[0].Quit();
        town.Clock.Run(6);
        second.Queue();
        town.Until(() => second.IsInMatch);
        Assert.Empty(town.Errors);
    }

    /// <summary>Accounts cost nothing, so leaving must not keep a place. A player who returns keeps his match, and has longer if he was there for longer.</summary>
    [Theory]
    [InlineData(2, 30)]
    [InlineData(70, 90)]
    public void AMatchThatItsPlayersLeaveMakesRoomForOthers(double stays, double patience)
    {
        var town = new Town(new() { Port = Town.Port, LongestWait = 0, MostMatches = 1 });
        var phone = town.Phone(1);
        phone.Queue(new CustomDynamicData(Regular.Seats, 8));
        town.Until(() => phone.IsInMatch);
        var match = phone.Match!.MatchId;
        town.Clock.Remove(phone.Process);
        town.Clock.Run(20);
        phone = town.Phone(1);
        phone.Connect(EnumConnectMatchType.Reconnect, new("Type", "InProgress"), new("MatchId", match));
        town.Until(() => phone.IsInMatch);
        town.Clock.Run(stays);
        town.Clock.Remove(phone.Process);

        town.Clock.Run(patience);
        Assert.Null(Assert.Single(town.Servers).ExitCode);
        town.Clock.Run(20);
        Assert.NotNull(town.Servers[0].ExitCode);
        var other = town.Phone(2);
        other.Queue(new CustomDynamicData(Regular.Seats, 2));
        town.Clock.Run(2);
        Assert.True(other.IsInMatch);
    }

    /// <summary>Several who stay may play behind one router, and all players come from this machine if there is a proxy.</summary>
    [Theory]
    [InlineData("192.0.2.1", true, 1)]
    [InlineData("192.0.2.1", false, 0)]
    [InlineData("192.0.2.2", true, 0)]
    [InlineData("127.0.0.1", true, 0)]
    public void OneAddressCannotTakeAllPlacesAndLeave(string address, bool leave, int ended)
    {
        var town = new Town(new() { Port = Town.Port, LongestWait = 0, MostMatches = 10 });
        LobbyPhone Play(int number, string from)
        {
            var phone = town.Phone(number);
            town.Network.Addresses[phone.Process] = System.Net.IPAddress.Parse(from);
            phone.Queue(new CustomDynamicData(Regular.Seats, 2));
            town.Clock.Run(2);
            return phone;
        }
        for (var number = 1; number <= 5; number++)
        {
            var phone = Play(number, address == "127.0.0.1" ? address : "192.0.2.1");
            Assert.True(phone.IsInMatch);
            if (leave) town.Clock.Remove(phone.Process);
        }
        town.Clock.Run(10);
        Assert.True(Play(6, address).IsInMatch);
        Assert.Equal(ended, town.Servers.TakeWhile(static server => server.ExitCode is not null).Count());
        Assert.Equal(6 - ended, town.Servers.Count(static server => server.ExitCode is null));
    }

    /// <summary>They are played to their end for their players' results. But players who block each other get a table each.</summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(6, true)]
    public void OneAddressCannotFillTheHouseWithScoredMatches(int matches, bool makeRoom)
    {
        var town = new Town(new() { Port = Town.Port, PlayersToStart = 1, MostMatches = matches });
        var phones = Enumerable.Range(1, matches).Select(number =>
        {
            var phone = town.Phone(number);
            town.Network.Addresses[phone.Process] = System.Net.IPAddress.Parse("192.0.2.1");
            phone.Queue();
            town.Until(() => phone.IsInMatch);
            return phone;
        }).ToArray();
        town.Clock.Run(70);
        foreach (var phone in phones) town.Clock.Remove(phone.Process);
        town.Clock.Run(60);
        Assert.All(town.Servers, static server => Assert.Null(server.ExitCode));
        town.Clock.Run(40);
        Assert.Equal(makeRoom, town.Servers.Exists(static server => server.ExitCode is not null));
    }

    [Fact]
    public void AMatchEndsAtOnceIfAllLeaveBeforeItStarts()
    {
        var town = new Town(new() { Port = Town.Port, PlayersToStart = 2, LongestWait = 0 }) { ServersStartLate = true };
        LobbyPhone[] friends = [town.Phone(1), town.Phone(2)];
        foreach (var friend in friends) friend.Queue();
        town.Until(() => town.Servers.Count == 1);
        foreach (var friend in friends) friend.Process.Do(() => MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this));
        town.Until(() => town.Servers[0].ExitCode is not null);
        Assert.Empty(town.Errors);
    }

    /// <summary>The player closes his program after he was told the match's address.</summary>
    [Fact]
    public void AMatchThatNobodyJoinsEndsSoon()
    {
        var town = new Town();
        var phone = town.Phone(1);
        phone.Find<MasterWorkerServerSpawner>().onServerReadyEvent.Add(_ => phone.Process.Quit());
        phone.Queue(new CustomDynamicData(Regular.Seats, 4));
        town.Until(() => phone.Process.ExitCode is not null);
        town.Until(() => Assert.Single(town.Servers).ExitCode is not null, 40);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void OnlyOneAgentCanWatchAMatch()
    {
        var town = TownForOne();
        var (player, agent, colleague) = (town.Phone(1), town.Phone(7), town.Phone(8));
        player.Queue();
        town.Until(() => player.IsInMatch);
        InProgressMatchInfo? listed = null;
        colleague.Find<MasterWorkerInProgressMatches>().onMatchesRefreshedEvent.Add(list => listed = list.Infos.SingleOrDefault());
        var failures = Failures(colleague);

        agent.Connect(EnumConnectMatchType.Custom, new("Type", "Agent"), new("Level", 0), new("MatchId", player.Match!.MatchId));
        town.Until(() => agent.IsInMatch);
        colleague.Connect(EnumConnectMatchType.Custom, new("Type", "Agent"), new("Level", 0), new("MatchId", player.Match.MatchId));
        town.Until(() => failures.Count == 1);

        Assert.Equal(
            (player.Match.MatchId, Town.Port, agent.Name),
            (listed!.MatchId, listed.Port, Assert.Single(listed.AgentDisplayNames)));
        Assert.Empty(town.Errors);
    }

    /// <summary>Otherwise an agent could join a match that he plays a second time, and see all roles.</summary>
    [Fact]
    public void EachMatchHasItsOwnModeratorsPassword()
    {
        var town = TownForOne();
        LobbyPhone[] players = [town.Phone(1), town.Phone(2)];
        foreach (var player in players) player.Queue();
        town.Until(() => players.All(static player => player.IsInMatch));
        string[] passwords = [.. town.Servers.Select(static server => server.Has<MatchData>(out var match) ? match.WatchManPass : "")];
        Assert.Equal(2, passwords.Distinct().Count());
        Assert.All(passwords, static password => Assert.Equal(32, password.Length));
    }

    [Fact]
    public void AnAgentChoosesAMatchFromTheList()
    {
        var town = TownForOne();
        var (player, agent) = (town.Phone(1), town.Phone(7));
        player.Queue();
        town.Until(() => player.IsInMatch);
        Button? Watch() => agent.Process.Scenes.All<Button>().SingleOrDefault(static button => button is { Name: "Watch", Interactable: true });
        agent.Connect(EnumConnectMatchType.Custom, new("Type", "Agent"), new("Level", 0), new("MatchId", "long over"));
        town.Until(() => Watch() is not null);

        agent.Process.Do(Watch()!.Press);
        town.Until(() => agent.IsInMatch);

        Assert.Equal(player.Match!.MatchId, agent.Match!.MatchId);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void ALocalMatchStartsAtOnceWithRegulars()
    {
        var town = new Town();
        var (waits, asker) = (town.Phone(1), town.Phone(2));
        waits.Queue();
        // No two players may look the same.
        var people = new AssetBundle(Tarnwick.Engine.Content.Root).People;
        asker.Queue(new(Regular.Seats, 10), new("CharacterCustom", string.Concat(people.Skip(9).Select(static person => person.ToJson()))));
        town.Until(() => asker.IsInMatch);

        Assert.Null(waits.Match);
        Assert.True(town.Servers.Single().Has<MatchData>(out var match));
        // A player who chooses his match's length himself wins neither points nor gold in it.
        Assert.Equal(MatchType.Party, match.MatchType);
        Assert.Equal((10, 10, 10), (match.PlayersCount, match.UniqIds.Distinct().Count(), match.DisplayNames.Distinct().Count()));
        Assert.Superset(people.Take(9).Select(static person => person.displayName).ToHashSet(), match.DisplayNames.ToHashSet());
        town.Until(() => Connected(town.Servers[0]) == 10);
        Assert.All(match.UniqIds, id => Assert.False(match.Admits(id, "")));
        Assert.Empty(town.Errors);
    }

    static int Connected(GameProcess server)
    {
        var count = 0;
        server.Do(() => count = server.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: false).Count(static player => player.PeerId != -1));
        return count;
    }

    /// <summary>First the owner closes his window, then his friend. Their results are booked all the same.</summary>
    [Fact]
    public void RegularsStayUntilTheMatchEnds()
    {
        var town = new Town(new() { Port = Town.Port, PlayersToStart = 6, LongestWait = 4 });
        LobbyPhone[] friends = [town.Phone(1), town.Phone(2)];
        foreach (var friend in friends) friend.Queue();
        town.Until(() => friends.All(friend => friend.IsInMatch), 10);
        var server = Assert.Single(town.Servers);
        town.Until(() => Connected(server) == 6);
        foreach (var friend in friends)
        {
            friend.Process.Do(friend.Process.Scenes.Close);
            town.Clock.Remove(friend.Process);
            town.Clock.Run(5);
        }
        Assert.Equal(4, Connected(server));

        var over = false;
        server.Do(() => MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { over = true; }));
        town.Until(() => over, 3600);
        town.Until(() => Assert.Single(town.Companies).IsDone);
        Assert.Empty(town.Errors);
    }

    sealed class Visitors : IRegulars
    {
        public WeakReference? Last { get; private set; }

        public IDisposable Seat(MatchData match, Regular[] regulars)
        {
            var visit = new CancellationTokenSource();
            Last = new(visit);
            return visit;
        }
    }

    /// <summary>Their phones take far more memory than the talk of the match, which stays open for another hour.</summary>
    [Fact]
    public void RegularsAreForgottenAfterTheirMatch()
    {
        var (town, visitors) = (new Town(), new Visitors());
        var balancer = town.Make("balancer with talk");
        balancer.Use(new TalkSettings(Port: 7200));
        LoadBalancer.Begin(balancer, new() { Port = 7300, PlayersToStart = 4, LongestWait = 1 }, town, visitors);
        town.Clock.Add(balancer);
        new LobbyPhone(town.Clock, town.Make, 1, 7300).Queue();
        town.Until(() => visitors.Last is not null, 10);
        Assert.Single(town.Servers).Quit();
        town.Clock.Run(5);
        GC.Collect();
        Assert.False(visitors.Last!.IsAlive);
    }

    /// <summary>Each local match costs a process. The one before is played to its end, for the player's result.</summary>
    [Fact]
    public void APhoneCanHaveTwoLocalMatchesAtMost()
    {
        var town = new Town();
        for (var times = 1; times <= 3; times++)
        {
            var phone = town.Phone(1);
            phone.Queue(new CustomDynamicData(Regular.Seats, 2));
            town.Until(() => phone.IsInMatch);
            Assert.Equal(Math.Min(2, times), town.Servers.Count(static server => server.ExitCode is null));
            town.Clock.Remove(phone.Process);
        }
        town.ServersStartLate = true;
        var hasty = town.Phone(2);
        hasty.Queue(new CustomDynamicData(Regular.Seats, 2));
        town.Until(() => town.Servers.Count == 4);
        hasty.Process.Do(() => MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this));
        town.Until(() => town.Servers[3].ExitCode is not null);
        Assert.Empty(town.Errors);
    }
}
