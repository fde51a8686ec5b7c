using Tarnwick.Lobby.Origin;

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
    public void AnybodyWhoWasThereComesBackAndNobodyElse()
    {
        var town = TownForOne();
        var player = town.Phone(1);
        player.Queue();
        town.Until(() => player.Sits);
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
        town.Until(() => returned.Sits);

        Assert.Equal([0, 1, 1], failures.Select(list => list.Count));
        Assert.Null(thief.Match);
        Assert.Null(stranger.Match);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void APhoneReachesItsMatchByTheAddressThatLedItToTheServices()
    {
        var town = TownForOne();
        var phone = town.Phone(1);
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Random, "192.0.2.7", Town.Port, phone.Id, phone.Name, phone.Device, "", 0, 0, [new("Type", "Random")])).Detach("test"));
        town.Until(() => phone.Match is not null);
        Assert.Equal("192.0.2.7", phone.Match!.Ip);
    }

    [Fact]
    public void AServerThatDiesIsToldAsFailed()
    {
        var town = TownForOne();
        town.ServersFail = true;
        var (first, second) = (town.Phone(1), town.Phone(2));
        var (early, late) = (Failures(first), Failures(second));
        var lost = 0;
        first.Find<MasterWorkerClientNetwork>().disconnectEvent.Add(_ => lost++);
        first.Queue();
        town.Until(() => early.Count == 1 && lost == 1);
        Assert.Contains("did not open its doors", Assert.Single(town.Errors));

        town.ServersFail = false;
        first.Queue();
        town.Until(() => first.Sits);
        town.Servers[^1].Quit(code: 139);
        town.Clock.Run(0.5);
        second.Connect(EnumConnectMatchType.Reconnect, new("Type", "InProgress"), new("MatchId", first.Match!.MatchId));
        town.Until(() => late.SequenceEqual([first.Match.MatchId]));
    }

    [Fact]
    public void OneAgentWatchesAMatch()
    {
        var town = TownForOne();
        var (player, agent, colleague) = (town.Phone(1), town.Phone(7, Town.WatchManPass), town.Phone(8, Town.WatchManPass));
        player.Queue();
        town.Until(() => player.Sits);
        InProgressMatchInfo? listed = null;
        colleague.Find<MasterWorkerInProgressMatches>().onMatchesRefreshedEvent.Add(list => listed = list.Infos.SingleOrDefault());
        var failures = Failures(colleague);

        agent.Connect(EnumConnectMatchType.Custom, new("Type", "Agent"), new("Level", 0), new("MatchId", player.Match!.MatchId));
        town.Until(() => agent.Sits);
        colleague.Connect(EnumConnectMatchType.Custom, new("Type", "Agent"), new("Level", 0), new("MatchId", player.Match.MatchId));
        town.Until(() => failures.Count == 1);

        Assert.Equal(
            (player.Match.MatchId, Town.Port, agent.Name),
            (listed!.MatchId, listed.Port, Assert.Single(listed.AgentDisplayNames)));
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void AnAgentPicksAMatchFromTheListOnHisScreen()
    {
        var town = TownForOne();
        var (player, agent) = (town.Phone(1), town.Phone(7, Town.WatchManPass));
        player.Queue();
        town.Until(() => player.Sits);
        Button? Watch() => agent.Process.Scenes.All<Button>().SingleOrDefault(static button => button is { Name: "Watch", Interactable: true });
        agent.Connect(EnumConnectMatchType.Custom, new("Type", "Agent"), new("Level", 0), new("MatchId", "long over"));
        town.Until(() => Watch() is not null);

        agent.Process.Do(Watch()!.Press);
        town.Until(() => agent.Sits);

        Assert.Equal(player.Match!.MatchId, agent.Match!.MatchId);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void ALocalTableBeginsAtOnceWithSeatsForScriptedPlayers()
    {
        var town = new Town();
        var (waits, host) = (town.Phone(1), town.Phone(2));
        waits.Queue();
        host.Queue(new CustomDynamicData(ScriptedPlayer.Seats, 10));
        town.Until(() => host.Sits);

        var scripted = ScriptedPlayer.Read(new(host.Match!.Data));
        Assert.Equal(9, scripted.DistinctBy(player => player.UniqId).Count());
        Assert.Null(waits.Match);
        Assert.True(town.Servers.Single().Has<MatchData>(out var match));
        Assert.Equal(10, match.PlayersCount);
        Assert.All(scripted, player => Assert.True(match.Admits(player.UniqId, player.DeviceId) && !match.Admits(player.UniqId, "")));
    }

    /// <summary>Each costs a process.</summary>
    [Fact]
    public void APhoneHasOneLocalTableAtATimeAndNoneOnceItHasGone()
    {
        var town = new Town();
        for (var times = 1; times <= 3; times++)
        {
            var phone = town.Phone(1);
            phone.Queue(new CustomDynamicData(ScriptedPlayer.Seats, 2));
            town.Until(() => phone.Sits);
            Assert.Single(town.Servers, static server => server.ExitCode is null);
            town.Clock.Remove(phone.Process);
        }
        town.ServersTarry = true;
        var hasty = town.Phone(2);
        hasty.Queue(new CustomDynamicData(ScriptedPlayer.Seats, 2));
        town.Until(() => town.Servers.Count == 4);
        hasty.Process.Do(() => MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this));
        town.Until(() => town.Servers[3].ExitCode is not null);
        Assert.Empty(town.Errors);
    }
}
