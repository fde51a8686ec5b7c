using System.Text;

namespace Tarnwick.Tests.Match;

public class GameOverTests
{
    static Dictionary<string, List<GameOveredEvent>> Listen(Table table) => table.Phones.ToDictionary(phone => phone.Id, phone =>
    {
        var heard = new List<GameOveredEvent>();
        phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(heard, (GameOveredEvent e) => heard.Add(e)));
        return heard;
    });

    [Fact]
    public void EveryPhoneReceivesTheResultOnceEvenIfDataIsMissing()
    {
        var table = new Table(4);
        table.JoinAll();
        // The last player has no role, and no scores are available.
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen);
        var heard = Listen(table);
        var (ended, exported) = (0, 0);
        table.Server.Do(() =>
        {
            MasterJobManager.SubscriptJob(table, (MasterJobGetScores _) =>
                Task.FromException<MasterJobGetScoresCallback>(new InvalidOperationException("no scores")));
            MasterJobManager.RemoveSubscriptJob<MasterJobGetConnectionDatas>();
            MasterJobManager.SubscriptJob(table, (MasterJobGetConnectionDatas _) => new MasterJobGetConnectionDatasCallback(
                [new("player-2") { Left = true, LeftDay = 2, ReasonId = 3 }], []));
            var gameOver = table.Server.Scenes.Find<MasterWorkerGameOver>()!;
            gameOver.onGameEndedEvent.Add(_ =>
            {
                // Called again while the first game over is still being handled.
                if (ended++ == 0) MasterJobManager.DoJob(new MasterJobGameOver(TeamNames.Mafia, true)).Detach(table);
                throw new InvalidOperationException("no last scores");
            });
            gameOver.onPostGameProcessEvent.Add(_ => exported++);
        });
        Assert.False(table.Clock.Ask(table.Server, new MasterJobGameIsOver()).GameIsOver);
        table.Clock.Run(65.5 - table.Server.Time);

        table.Clock.Ask(table.Server, new MasterJobGameOver(TeamNames.Citizen, true));
        table.Clock.Ask(table.Server, new MasterJobGameOver(TeamNames.Mafia, true));
        table.Clock.Run(1);

        Assert.Equal((1, 1), (ended, exported));
        foreach (var phone in table.Phones)
        {
            var result = Assert.Single(heard[phone.Id]);
            Assert.Equal((TeamNames.Citizen, "0:1:5", true, true), (result.WinnerTeam, result.Time, result.Scored, result.Allocated));
            Assert.Empty(result.PlayerDetails[PlayerTypeEnum.WatchMan]);
            var players = result.PlayerDetails[PlayerTypeEnum.InGame];
            Assert.Equal(
                ["player-1 Mafia MafiaSimple False", "player-2 Citizen Citizen True 2 3", "player-3 Citizen Citizen False", "player-4 Unknown Unknown False"],
                players.Select(player => $"{player.UniqId} {player.Team} {player.CharacterName} {player.Left}"
                    + (player.Left ? $" {player.DayLeft} {player.LeftReasonId}" : "")).Order());
            Assert.Equal([1, 2, 3, 4], players.Select(player => player.Place).Order());
            Assert.True(table.Clock.Ask(phone.Process, new MasterJobGameIsOver()).GameIsOver);
        }
    }

    [Theory]
    [InlineData(MatchType.Random, TeamNames.Mafia, true)]
    [InlineData(MatchType.Random, TeamNames.Unknown, false)]
    [InlineData(MatchType.Party, TeamNames.Mafia, false)]
    public void AReturningPhoneReceivesTheResult(MatchType type, TeamNames winner, bool scored)
    {
        var table = new Table(2, change: match => match with { MatchType = type });
        table.Phones[0].Join();
        table.Clock.Run(1);
        table.Clock.Ask(table.Server, new MasterJobGameOver(winner, true));
        table.Clock.Run(1);

        table.Phones[1].Join();
        table.Clock.Run(0.05);
        var heard = Listen(table);
        table.Clock.Run(2);

        Assert.Equal((winner, scored), heard["player-2"].Select(result => (result.WinnerTeam, result.Scored)).Single());
        Assert.Empty(heard["player-1"]);
    }

    [Fact]
    public void TheResultIsWrittenInTheAgreedFormat()
    {
        var message = new MessageGameOver
        {
            WinnerTeam = TeamNames.Mafia, Time = "0:7:5", Scored = true, Allocated = false,
            PlayerDetails = new()
            {
                [PlayerTypeEnum.InGame] =
                [
                    new()
                    {
                        DisplayName = "نام", UniqId = "id", Rank = 21, UniqueRank = 22, Place = 23, CharacterName = CharacterNames.Dun,
                        Team = TeamNames.Mafia, Score = 26, Gold = 27, MedalId = 28, MedalLevel = 29, Left = true, LeftReasonId = 3, DayLeft = 2,
                        Scores = [new("line", 31, 32, 33, "type", 0.5f)],
                    },
                ],
                [PlayerTypeEnum.None] = [],
            },
        };
        using var expected = new MemoryStream();
        using var writer = new BinaryWriter(expected);

        void Text(string text)
        {
            writer.Write(Encoding.UTF8.GetByteCount(text));
            writer.Write(Encoding.UTF8.GetBytes(text));
        }

        void Ints(params int[] numbers)
        {
            foreach (var number in numbers) writer.Write(number);
        }

        Ints(2);
        Text("0:7:5");
        writer.Write(true);
        writer.Write(false);
        Text("");
        Ints(2, 0, 1);
        Text("نام");
        Text("id");
        Ints(21, 22, 23, 0, 2, 26, 27, 28, 29);
        writer.Write(true);
        Ints(3, 2, 1);
        Text("line");
        Ints(31, 32, 33);
        Text("type");
        writer.Write(0.5f);
        Ints(2, 0);

        var wire = Wire.Writer();
        message.Travel(wire);
        Assert.Equal(expected.ToArray(), wire.Written.ToArray());

        var read = new MessageGameOver();
        read.Travel(Wire.Reader(expected.ToArray(), 0, (int)expected.Length));
        Assert.Equivalent(message, read, strict: true);
    }
}
