using System.Globalization;

namespace Tarnwick.Tests.Match;

public class RulesTests
{
    Table table = null!;
    Player[] players = [];

    /// <summary>Adds players without phones.</summary>
    void Seat(int number, DeckInformationSettings? settings = null)
    {
        table = new(number, change: match => settings is { } set
            ? match with { Deck = (DeckInformation.Read(match.Deck) with { Settings = set }).Write() } : match);
        table.Clock.Run(settings is null ? 0.1 : 3);
        foreach (var phone in table.Phones) table.Ask(new MasterJobAddPlayer($"device of {phone.Id}", phone.Id, phone.Id, false));
        players = table.Ask(new MasterJobGetAllPlayers(true)).Players;
        Assert.Equal(number, players.Length);
    }

    /// <summary>Lets a number of others vote for a player.</summary>
    void Vote(Player player, int votes)
    {
        var worker = player.Entity.FindWorker<WorkerPlayerVote>()!;
        foreach (var voter in players.Where(other => other != player).Take(votes)) table.Server.Do(() => worker.AddVoter(voter.Entity));
    }

    bool Defends(Player player, VotingTag tag = VotingTag.First) => table.Ask(new MasterJobPlayerCalculateForDefense(player, tag)).HaveDefense;

    Player? Leaver => table.Ask(new MasterJobThereIsPlayerWhoKickByVoting()).Player;

    [Theory]
    [InlineData(.5, 9, 3, false)]
    [InlineData(.5, 9, 4, true)]
    [InlineData(.5, 10, 4, false)]
    [InlineData(.4, 10, 4, true)]
    [InlineData(.4, 11, 3, false)]
    [InlineData(.4, 11, 4, true)]
    [InlineData(.5, 1, 0, true)]
    public void TheDecksShareOfVotesSendsAPlayerToDefence(float share, int living, int votes, bool expected)
    {
        Seat(living + 1, DeckInformationSettings.Create() with { DefenceVotePercent = share });
        table.Ask(new MasterJobRemovePlayer(players[^1].ConnectionId));
        Vote(players[0], votes);

        Assert.Equal(expected, Defends(players[0]));
        Assert.Equal(expected, table.Ask(new MasterJobCheckForDefenseProcess()).ThereIsADefenseProcess);
    }

    [Theory]
    [InlineData(.5, 3, false)]
    [InlineData(.5, 4, true)]
    [InlineData(.7, 4, false)]
    [InlineData(.7, 5, true)]
    [InlineData(1, 5, false)]
    [InlineData(1, 6, true)]
    public void TheDecksShareOfVotesSendsADefendantOut(float share, int votes, bool expected)
    {
        Seat(7, DeckInformationSettings.Create() with { ExitVotePercent = share });
        Vote(players[0], 3);
        Assert.True(Defends(players[0]));
        Vote(players[0], votes);
        // The mark decides, not the votes.
        Assert.Equal(expected, Defends(players[0], VotingTag.Second));
        Assert.Equal(expected, Leaver is not null);
    }

    [Fact]
    public void OneVoteIsNotEnoughOnTheLastDay()
    {
        Seat(3);
        Vote(players[0], 1);
        Vote(players[1], 2);
        Assert.Equal((false, true), (Defends(players[0], VotingTag.LastDay), Defends(players[1], VotingTag.LastDay)));
    }

    [Theory]
    [InlineData("3 3", "0 1", "", "")]
    [InlineData("3 4 3", "2 0 1", "2", "2")]
    [InlineData("4 5", "1 0", "2", "2")]
    [InlineData("4 4 3", "1 2 3", "2", "1 2")]
    [InlineData("4 4 3", "1 1 3", "", "1 2")]
    [InlineData("4 4 4", "1 2 2", "", "1 2 3")]
    public void AmongTiedPlayersTheOneWithMoreDefencesLeaves(
        string votes, string earlierDefences, string leaver, string mostVoted)
    {
        static int[] Numbers(string text) => [.. text.Split(' ').Select(number => int.Parse(number, CultureInfo.InvariantCulture))];

        Seat(7);
        var candidates = players.Zip(Numbers(votes), Numbers(earlierDefences)).ToArray();
        foreach (var (player, count, _) in candidates) Vote(player, count);
        for (var day = 0; day < 3; day++)
        {
            foreach (var (player, _, defences) in candidates.Where(candidate => candidate.Third > day)) Assert.True(Defends(player));
            table.Ask(new MasterJobResetCalculator());
        }
        foreach (var (player, _, _) in candidates) Defends(player);

        Assert.Equal(leaver, Leaver is { } found ? $"{Array.IndexOf(players, found) + 1}" : "");
        var (historyIsEqual, voteIsEqual, most) = table.Ask(new MasterJobGetDetailsOfSecondVoting());
        Assert.Equal(mostVoted, string.Join(' ', most.Select(player => Array.IndexOf(players, player) + 1)));
        Assert.Equal((most.Length > 1 && leaver == "", most.Length > 1), (historyIsEqual, voteIsEqual));
        Assert.Equal(leaver != "", table.Ask(new MasterJobGetStatusQueryPermision()).Permision);
    }

    [Fact]
    public void ADecisionAboutDefencesHoldsUntilTheDayEnds()
    {
        Seat(7);
        void NothingIsDecided()
        {
            var (historyIsEqual, voteIsEqual, most) = table.Ask(new MasterJobGetDetailsOfSecondVoting());
            Assert.Equal((false, false, 0), (historyIsEqual, voteIsEqual, most.Length));
        }
        NothingIsDecided();
        Vote(players[0], 3);
        Vote(players[1], 6);

        // If the player were listed twice, his votes would count as a tie with himself.
        Assert.True(Defends(players[0]) && Defends(players[0]) && Defends(players[1], VotingTag.Second));
        Assert.Equal([players[0]], table.Ask(new MasterJobCalculationForDefence()).Players);
        Assert.Null(Leaver);
        Vote(players[0], 4);
        Assert.Null(Leaver);

        table.Ask(new MasterJobResetCalculator());
        NothingIsDecided();
        Assert.False(table.Ask(new MasterJobCheckForDefenseProcess()).ThereIsADefenseProcess);
        Assert.True(Defends(players[0], VotingTag.LastDay));
        Assert.Equal(players[0], Leaver);
    }

    [Fact]
    public void PastDefencesSurviveAReconnection()
    {
        table = new(3);
        table.JoinAll();
        players = table.Ask(new MasterJobGetAllPlayers(true)).Players;
        var returns = players.First(player => player.ConnectionId == table.Phones[1].Id);
        var stays = players.First(player => player.ConnectionId == table.Phones[0].Id);
        foreach (var player in players) Vote(player, 2);
        Defends(returns);
        table.Ask(new MasterJobResetCalculator());

        table.Phones[1].Join();
        table.Clock.Run(2);

        Assert.Equal(1, table.Phones[0].Ask(new MasterJobGetPlayer(returns.ConnectionId)).Player!.CustomData.Int("DefenseHistory"));
        Assert.True(Defends(stays) && Defends(returns));
        Assert.Equal(returns, Leaver);
    }

    [Theory]
    [InlineData(4, 3, 0, TeamNames.Unknown)]
    [InlineData(3, 3, 0, TeamNames.Mafia)]
    [InlineData(2, 2, 1, TeamNames.Unknown)]
    [InlineData(1, 2, 1, TeamNames.Mafia)]
    [InlineData(2, 1, 0, TeamNames.Unknown)]
    [InlineData(0, 1, 1, TeamNames.Mafia)]
    [InlineData(1, 0, 0, TeamNames.Citizen)]
    [InlineData(0, 0, 2, TeamNames.Citizen)]
    [InlineData(0, 0, 0, TeamNames.Mafia)]
    public void TheNumbersOfTheLivingDecideTheWinner(int citizens, int mafia, int independents, TeamNames winner)
    {
        Seat(citizens + mafia + independents + 1);
        table.Deal(
        [
            TeamNames.Mafia,
            .. Enumerable.Repeat(TeamNames.Citizen, citizens),
            .. Enumerable.Repeat(TeamNames.Mafia, mafia),
            .. Enumerable.Repeat(TeamNames.Independent, independents),
        ]);
        table.Ask(new MasterJobRemovePlayer(table.Phones[0].Id));

        Assert.Equal(new(winner != TeamNames.Unknown, winner), table.Ask(new MasterJobCheckIfGameEnded()));
        table.Ask(new MasterJobSetWinnerTeam(TeamNames.Independent));
        Assert.Equal(new(true, TeamNames.Independent), table.Ask(new MasterJobCheckIfGameEnded()));
    }

    [Fact]
    public void TheNightsDeadAreCountedAtDawn()
    {
        Seat(6);
        table.Deal(TeamNames.Citizen, TeamNames.Mafia, TeamNames.Independent, TeamNames.Citizen, TeamNames.Mafia);
        string[] dead = [.. table.Phones.Take(4).Select(phone => phone.Id)];
        table.Server.Do(() =>
        {
            foreach (var player in players.Where(player => dead.Contains(player.ConnectionId)))
                player.Entity.FindWorker<WorkerAttribute>()!.SetAttribute(AttributesData.ATTRIBUTE_HEALTH, 0);
        });

        for (var asked = 0; asked < 2; asked++)
            Assert.Equal(dead, table.Ask(new MasterJobGetPlayersWhoDieInNight()).Players.Select(player => player.ConnectionId).Order());
        Assert.Equal(new(false, 0, 0), table.Ask(new MasterJobGetStatusQueryPermision()));

        table.Clock.Await(table.Server, new ShowAndApplyNightResultsState().Start);
        table.Ask(new MasterJobAddDeadPlayer(TeamNames.Mafia));
        table.Ask(new MasterJobAddDeadPlayer(TeamNames.Independent));
        Assert.Equal(new(false, 2, 2), table.Ask(new MasterJobGetStatusQueryPermision()));
        Assert.Empty(table.Ask(new MasterJobGetPlayersWhoDieInNight()).Players);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AHealCancelsOnlyTheShotAtItsTarget()
    {
        Seat(1);
        (bool, string, int) Shot()
        {
            var (_, success, target, turn) = table.Ask(new MasterJobGetPlayersWhoDieInNight());
            return (success, target, turn);
        }
        Assert.Equal((false, "", -1), Shot());
        table.Ask(new MasterJobChangeDay(3));
        table.Ask(new MasterJobSniperSuccessShot("first"));
        table.Ask(new MasterJobSniperSuccessShot("second"));
        table.Ask(new MasterJobCheckSnipeTargetHeals("first"));
        Assert.Equal((true, "second", 3), Shot());
        table.Ask(new MasterJobCheckSnipeTargetHeals("second"));
        Assert.Equal((false, "", 3), Shot());
    }

    [Theory]
    [InlineData(1, 10, "0+1 0+1 9-1 5+1 0+1 9-1 5+1")]
    [InlineData(1, 7, "0+1 0+1 6-1 3+1")]
    [InlineData(1, 0, "0+1 0+1 0-1 0+1")]
    [InlineData(2, 8, "7-1 2-1 5-1 0-1")]
    [InlineData(2, 3, "0+1 0+1 2-1 1+1")]
    public void EachDayAnotherPlayerSpeaksFirst(int way, int living, string expected)
    {
        Seat(1, DeckInformationSettings.Create() with { SpeakingHeadType = way });
        var days = expected.Split(' ').Select(_ =>
        {
            var (start, step) = table.Ask(new MasterJobGetTurnAlgorithm(living));
            table.Ask(new MasterJobChangeDay(1));
            return $"{start}{step:+0;-0}";
        });
        Assert.Equal(expected, string.Join(' ', days));
    }

    [Fact]
    public void ARandomFirstSpeakerIsChosenOnceADay()
    {
        Seat(1, DeckInformationSettings.Create() with { SpeakingHeadType = 0 });
        var ways = new HashSet<MasterJobGetTurnAlgorithmCallback>();
        for (var day = 0; day < 20; day++)
        {
            var way = table.Ask(new MasterJobGetTurnAlgorithm(10));
            Assert.Equal(way, table.Ask(new MasterJobGetTurnAlgorithm(10)));
            Assert.InRange(way.StartIndex, 0, 9);
            ways.Add(way);
            table.Ask(new MasterJobChangeDay(1));
        }
        Assert.InRange(ways.Count, 8, 20);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(12, 3)]
    public void StatusQueriesAreLimitedByTheVariant(int seats, int times)
    {
        Seat(seats);
        table.Ask(new MasterJobInitCalculator());
        Assert.False(table.Ask(new MasterJobHaveStatusQuery()).HaveStatusQuery);
        table.Ask(new MasterJobSetStatusQueryPermision(true));
        for (var left = times; left >= -1; left--)
        {
            Assert.Equal(left > 0, table.Ask(new MasterJobHaveStatusQuery()).HaveStatusQuery);
            table.Ask(new MasterJobUseStatusQuery());
        }
    }
}
