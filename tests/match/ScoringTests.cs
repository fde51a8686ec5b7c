namespace Tarnwick.Tests.Match;

public class ScoringTests
{
    /// <summary>A match of seven: four citizens, then three of the Mafia. Without the judging player, both sides count the same for a citizen.</summary>
    static Table Evening()
    {
        var table = new Table(7);
        table.JoinAll();
        table.Deal([.. Enumerable.Repeat(TeamNames.Citizen, 4), .. Enumerable.Repeat(TeamNames.Mafia, 3)]);
        return table;
    }

    static void Log(Table table, int day, string state, params (string Tag, int By, int On)[] deeds) => table.Server.Do(() =>
    {
        var log = table.Server.Scenes.Find<MasterWorkerGameLog>()!;
        log.CreateGroup(day);
        log.CreateState("ItsReadyForNewTurn");
        log.AddAlivePlayersLog().Detach(table);
        log.CreateState(state);
        foreach (var (tag, by, on) in deeds) log.AddLog(new(tag, "", new("Executor", Table.Id(by)), new("Target", Table.Id(on))));
    });

    static float[] Judged(Table table, int player) =>
        [.. table.Ask(new MasterJobCalculateScores()).PlayersAccuracies[Table.Id(player)].Select(static judged => judged.AverageAccuracy)];

    // Expected accuracies: cover, target, first vote, second vote.
    [Theory]
    [InlineData("Speaking", "Cover", 1, new[] { 2, 5 }, new[] { .5f, .5f, .5f, .5f }, new[] { .5f, .5f, .5f, .5f })]
    [InlineData("Speaking", "Cover", 1, new[] { 2, 3, 5 }, new[] { 2 / 3f, .5f, .5f, .5f }, new[] { 1 / 3f, .5f, .5f, .5f })]
    [InlineData("Speaking", "Target", 1, new[] { 5, 6, 2, 3 }, new[] { .5f, .5f, .5f, .5f }, new[] { .5f, .5f, .5f, .5f })]
    [InlineData("Speaking", "Target", 1, new[] { 5 }, new[] { .5f, 1f, .5f, .5f }, new[] { .5f, 0f, .5f, .5f })]
    [InlineData("FirstVoting", "Vote", 1, new[] { 5, 5, 5, 2 }, new[] { .5f, .5f, .75f, .5f }, new[] { .5f, .5f, .25f, .5f })]
    [InlineData("SecondVoting", "Vote", 1, new[] { 2 }, new[] { .5f, .5f, .5f, 0f }, new[] { .5f, .5f, .5f, 1f })]
    // The Mafia's own votes aren't judged.
    [InlineData("FirstVoting", "Vote", 6, new[] { 2 }, new[] { .5f, .5f, .5f, .5f }, new[] { .5f, .5f, .5f, .5f })]
    public void AccuracyIsMeasuredAgainstChance(string state, string tag, int by, int[] on, float[] citizen, float[] mafia)
    {
        var table = Evening();
        Log(table, 1, state, [.. on.Select(target => (tag, by, target))]);
        Assert.Equal(citizen, Judged(table, 1));
        Assert.Equal(mafia, Judged(table, 5));
        Assert.Equal(mafia, Judged(table, 7));
        Assert.Equal([.5f, .5f, .5f, .5f], Judged(table, 2));
    }

    /// <summary>Votes can be taken back, and a moderator can let a vote begin again.</summary>
    [Fact]
    public void OnlyVotesThatStandAreJudged()
    {
        var table = Evening();
        Log(table, 1, "FirstVoting");
        var votes = table.Server.Scenes.Find<MasterWorkerPlayerVote>()!;
        int Seat(int player) => table.Ask(new MasterJobGetPlayer(Table.Id(player))).Player!.EntityId;
        var (judge, citizen, mafioso) = (Seat(1), Seat(2), Seat(5));
        table.Server.Do(() =>
        {
            votes.AddVoter(citizen, judge);
            votes.RemoveVoter(citizen, judge);
            votes.AddVoter(mafioso, judge);
        });
        Assert.Equal(1, Judged(table, 1)[2]);
        table.Server.Do(() => votes.ResetVoters(mafioso));
        Assert.Equal(.5f, Judged(table, 1)[2]);
    }

    [Fact]
    public void OnlyDaysWithAMeasurableJudgementCount()
    {
        var table = Evening();
        Log(table, 1, "FirstVoting", ("Vote", 1, 5));
        Log(table, 2, "Speaking");
        Log(table, 3, "FirstVoting", ("Vote", 1, 2));
        Log(table, 3, "FirstVoting", ("Vote", 1, 2));
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerGameLog>()!.CreateGroup(4));
        Assert.Equal(.5f, Judged(table, 1)[2]);
    }

    [Theory]
    [InlineData(TeamNames.Citizen, "Cover", 1f, 10)]
    [InlineData(TeamNames.Citizen, "Target", .55f, 1)]
    [InlineData(TeamNames.Citizen, "FirstVote", .54f, 0)]
    [InlineData(TeamNames.Citizen, "Cover", .45f, -1)]
    [InlineData(TeamNames.Citizen, "Cover", .65f, 2)]
    [InlineData(TeamNames.Mafia, "Cover", .25f, -5)]
    [InlineData(TeamNames.Mafia, "SecondVote", 0f, -15)]
    [InlineData(TeamNames.Independent, "Cover", 1f, null)]
    public void PointsDependOnTheDistanceFromChance(TeamNames team, string judgement, float accuracy, int? points) =>
        Assert.Equal(points, ScoresData.ForAccuracy(team, new(judgement, new Dictionary<int, float> { [1] = accuracy }))?.Score);

    [Fact]
    public void TheBackendCanSetWhatALineIsWorth()
    {
        var table = Evening();
        BaseScore? judged = null;
        var scores = table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!.Entity.FindWorker<WorkerScore>()!;
        table.Server.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<VellGetScoreDataJob>();
            MasterJobManager.SubscriptJob(this, static (VellGetScoreDataJob job) => new VellGetScoreDataJobCallback(new(job.Name, 20, 3, 1, "")));
            async Task Score()
            {
                for (var i = 0; i < 2; i++) await scores.AddScore(ScoresData.ForDeed(ScoresData.GUARD_NAME, Table.Id(2)));
                judged = await ScoresData.Judge(TeamNames.Citizen, new("Cover", new Dictionary<int, float> { [1] = .75f }));
            }
            Score().Detach(this);
        });
        Assert.Equal(["Guard 20 3"], scores.GetScores().Select(static line => $"{line.Name} {line.Score} {line.Gold}"));
        Assert.Equal((10, 3), (judged!.Score, judged.Gold));
    }

    [Theory]
    // The Mafia's average is 40. Its members share the values of the third to fifth place.
    [InlineData("c50 c45 m60 m30 m30 c30 c20 c10", "1:50/150 2:25/125 3:5/75 3:5/75 3:5/75 6:-15/0 7:-25/0 8:-50/0")]
    [InlineData("c50 c45 m0 m0", "1:50/150 2:25/125 3:-37/0 3:-37/0")]
    // A citizen with the Mafia's average stands between its members and separates them.
    [InlineData("m10 c10 m10 c0", "1:50/150 2:25/125 3:-25/0 4:-50/0")]
    [InlineData("i90 c10 c20 c-5", "3:-25/0 2:25/125 1:50/150 4:-50/0")]
    [InlineData("c3 m1", "1:50/150 2:-50/0")]
    // Whoever came too late for a role isn't ranked.
    [InlineData("c3 -0 m-1", "1:50/150 3:0/0 2:-50/0")]
    [InlineData("c13 c12 c11 c10 c9 c8 c7 c6 c5 c4 c3 c2 c1",
        "1:50/150 2:25/125 3:15/115 4:10/110 5:5/105 6:0/0 7:0/0 8:0/0 9:-5/0 10:-10/0 11:-15/0 12:-25/0 13:-50/0")]
    public async Task PlacesAreWorthScoreAndGold(string players, string expected)
    {
        PlayerDetails[] details =
        [
            .. players.Split(' ').Select(static player => new PlayerDetails
            {
                Team = player[0] switch { 'c' => TeamNames.Citizen, 'm' => TeamNames.Mafia, 'i' => TeamNames.Independent, _ => TeamNames.Unknown },
                Scores = [new("line", 1, int.Parse(player[1..], System.Globalization.CultureInfo.InvariantCulture), 0, "", 0)],
            }),
        ];
        await new Module09XScoreSystem().Execute(new("", details));
        Assert.Equal(expected, string.Join(' ', details.Select(static player => $"{player.Rank}:{player.Score}/{player.Gold}")));
        Assert.Equal(details.Length, details.Select(static player => player.UniqueRank).Distinct().Count());
    }

    [Fact]
    public void ScoresIncludeTheResultAndALimitedNumberOfActions()
    {
        var table = Evening();
        void Add(int player, BaseScore line) => table.Clock.Await(table.Server, () =>
            table.Ask(new MasterJobGetPlayer(Table.Id(player))).Player!.Entity.FindWorker<WorkerScore>()!.AddScore(line));

        foreach (var target in new[] { 5, 5, 6 }) Add(1, ScoresData.ForDeed(ScoresData.INQUIRY_NAME, Table.Id(target)));
        Add(2, ScoresData.ForDeed(ScoresData.INQUIRY_NAME, Table.Id(5)));
        foreach (var target in new[] { 1, 2 }) Add(3, ScoresData.ForDeed(ScoresData.GIVE_REAL_GUN_NAME, Table.Id(target)));
        foreach (var _ in new[] { 1, 2 }) Add(4, ScoresData.ForDeed(ScoresData.GUARD_NAME, Table.Id(5)));
        table.Ask(new MasterJobGameOver(TeamNames.Mafia, true));

        var scores = table.Ask(new MasterJobGetScores()).Scores;
        string Lines(int player) => string.Join(' ', scores[Table.Id(player)].Select(static line => $"{line.Name}:{line.Score}"));
        Assert.Equal("Inquiry:5 Inquiry:5 CitizenLoss:-20", Lines(1));
        Assert.Equal("Inquiry:5 CitizenLoss:-20", Lines(2));
        Assert.Equal("GiveRealGun:8 CitizenLoss:-20", Lines(3));
        Assert.Equal("Guard:5 Guard:5 CitizenLoss:-20", Lines(4));
        Assert.Equal("MafiaWin:30", Lines(5));
        Assert.Empty(table.Errors);
    }
}
