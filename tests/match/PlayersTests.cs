namespace Tarnwick.Tests.Match;

public class PlayersTests
{
    [Message("test.Whispered", Direction.ToPhone)]
    sealed class Whispered : Message
    {
        public string Text = "";

        public override void Travel(Wire wire) => wire.Text(ref Text);
    }

    static MasterWorkerPlayers Roster(GameProcess process) => process.Scenes.Find<MasterWorkerPlayers>()!;
    static MasterWorkerNetworkManager Network(GameProcess process) => process.Scenes.Find<MasterWorkerNetworkManager>()!;

    /// <summary>The living players for whom a condition holds.</summary>
    static IEnumerable<string> Living(GameProcess process, Func<Player, bool> test) =>
        Roster(process).GetAllPlayers(alive: true).Where(test).Select(static player => player.ConnectionId);

    static void AssertAllAgree(Table table)
    {
        var seats = table.Server.Seats();
        Assert.All(table.Phones, phone => Assert.Equal(seats, phone.Process.Seats()));
        Assert.Empty(table.Errors);
    }

    static bool Remove(Table table, string id) =>
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobRemovePlayer(id))).Success;

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(12)]
    public void EveryPhoneKnowsAllPlayers(int players)
    {
        var table = new Table(players);
        foreach (var phone in table.Phones)
        {
            phone.Join();
            table.Clock.Run(0.3);
        }

        var seated = Roster(table.Server).GetAllPlayers(alive: true);
        Assert.Equal(table.Match.UniqIds, seated.Select(player => player.ConnectionId));
        Assert.Equal(Enumerable.Range(0, players), seated.Select(player => player.Entity.PlayerNumber()).Order());
        Assert.Equal(players, seated.Select(player => player.Entity.TargetObject.WorldPosition).Distinct().Count());
        AssertAllAgree(table);

        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobStartTimer(1, TimerTag.PreGame)));
        table.Clock.Run(2);
        Assert.All(table.Phones, phone =>
        {
            Assert.Equal(
                Enumerable.Range(0, players),
                Roster(phone.Process).GetAllPlayers(alive: true).Select(player => player.Entity.PlayerNumber()));
            Assert.Equal([phone.Id], Living(phone.Process, player => player.Entity.CustomDataHandler.Bool("IsMine")));
        });
    }

    [Fact]
    public void AReturningPlayerKeepsHisSeat()
    {
        var table = new Table(4);
        table.JoinAll();
        var seats = table.Server.Seats();
        var (stays, first, second) = (table.Phones[0], table.Phones[1], table.Phones[2]);

        foreach (var phone in new[] { first, second }) phone.Process.Run(() => Network(phone.Process).Disconnect());
        table.Clock.Run(1);
        Assert.Equal([first.Id, second.Id], Living(stays.Process, player => player.PeerId == -1).Order());

        first.Join();
        second.Join();
        table.Clock.Run(1);

        Assert.Equal(seats, table.Server.Seats());
        Assert.Empty(Living(stays.Process, player => player.PeerId == -1));
        AssertAllAgree(table);
    }

    [Fact]
    public void APlayerWhoJoinsTwiceAtOnceGetsOneSeat()
    {
        var table = new Table(2);
        table.Clock.Run(0.1);
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(table, (SpawnObjectEvent _) => Wait.Seconds(0.5)));

        table.Phones[0].Join();
        table.Clock.Run(0.2);
        table.Phones[0].Join();
        table.Clock.Run(2);
        table.Phones[1].Join();
        table.Clock.Run(2);

        Assert.Equal(2, table.Server.Scenes.All<EntityPlayer>().Count());
        AssertAllAgree(table);
    }

    [Fact]
    public void ADeathCountsOnceAndIsSeenByAll()
    {
        var table = new Table(4);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Mafia, TeamNames.Citizen);
        var shown = 0;
        table.Phones[3].Process.Run(() => table.Phones[3].Process.Scenes.Find<MasterWorkerDie>()!.onDieEvent.Add(_ => shown++));

        Assert.True(Remove(table, "player-1"));
        table.Clock.Run(0.5);
        Assert.True(Remove(table, "player-1"));
        // This player leaves before he is dealt a role.
        Assert.True(Remove(table, "player-4"));
        Assert.False(Remove(table, "nobody"));
        table.Clock.Run(0.5);

        Assert.Equal(["player-2", "player-3"], Living(table.Server, _ => true).Order());
        Assert.Equal(2, table.Server.Seats().Count(seat => seat.EndsWith("dead", StringComparison.Ordinal)));
        Assert.Equal(2, shown);
        AssertAllAgree(table);
        int[] counts = [.. table.Phones.Select(phone => table.Clock.Await(phone.Process, () =>
            MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber.Values.Sum(dead => dead.Count))];
        Assert.Equal([1, 1, 0, 0], counts);
    }

    [Fact]
    public void APhoneCannotChangeItsSeatsData()
    {
        var table = new Table(3);
        table.JoinAll();
        var seats = table.Server.Seats();
        var (witness, forger) = (table.Phones[0], table.Phones[1]);
        table.Clock.Remove(forger.Process);

        var changed = new Stranger(table, forger.Id);
        table.Clock.Run(0.2);
        changed.Send(new MessageUserConnectionData
        {
            DeviceId = $"device of {forger.Id}",
            UniqId = forger.Id,
            DisplayName = "گرداننده",
            CustomData =
            [
                new("Number", 99), new("PointTag", "WatchMan"), new("IsServer", false), new("DefenseHistory", -5),
                new("MedalId", 7), new("MedalId", 8),
            ],
        });
        table.Clock.Run(1);

        Assert.Equal(seats, table.Server.Seats());
        Assert.Equal(seats, witness.Process.Seats());
        Assert.Empty(table.Errors);
        var data = Roster(witness.Process).GetPlayerByUniqId(forger.Id)!.CustomData;
        Assert.Equal("Players_3", data.Text("PointTag"));
        Assert.True(data.Bool("IsServer"));
        Assert.Equal(0, data.Int("DefenseHistory"));
        Assert.Equal(7, data.Int("MedalId"));
        Assert.Equal(data.data.Count, data.data.DistinctBy(entry => entry.key).Count());
    }

    [Theory]
    [InlineData(MatchType.Party, true)]
    [InlineData(MatchType.Random, false)]
    public void AModeratorJoinsWithoutASeat(MatchType type, bool admitted)
    {
        var table = new Table(2, change: match => match with { MatchType = type, WatchMenUniqIds = ["moderator"] });
        var moderator = new Phone(table, "moderator", "گرداننده", 50);
        moderator.Join();
        table.JoinAll();
        var impostor = new Phone(table, "moderator", "شیاد", 51, "device of player-1");
        impostor.Join();
        table.Clock.Run(1);

        string[] Moderators(GameProcess process) => [.. Roster(process).GetAllWatchMen().Select(player => player.DisplayName)];
        string[] expected = admitted ? ["گرداننده"] : [];
        Assert.Equal(expected, Moderators(table.Server));
        Assert.All(table.Phones, phone => Assert.Equal(expected, Moderators(phone.Process)));
        Assert.Equal(2, Roster(table.Server).GetAllPlayers(alive: true).Length);
        AssertAllAgree(table);

        Assert.Equal(admitted, Remove(table, "moderator"));
        table.Clock.Run(1);
        Assert.All(table.Phones.Select(phone => phone.Process).Append(table.Server), process =>
        {
            Assert.Empty(Moderators(process));
            Assert.Equal(2, process.Scenes.All<EntityPlayer>().Count());
        });
    }

    [Fact]
    public void ByNightOnlyTheMafiaHearsEachOther()
    {
        var table = new Table(4);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        var heard = new List<string>();
        foreach (var phone in table.Phones)
            phone.Process.Run(() =>
                MessageManager.SubscribeReusable<Whispered>(heard, message => heard.Add($"{message.Text} to {phone.Id}")));

        string[] Whisper(string from)
        {
            heard.Clear();
            table.Server.Do(() => Network(table.Server).LinesHandler.SendToPrimaryLine(from, new Whispered { Text = from }));
            table.Clock.Run(0.2);
            return [.. heard.Order()];
        }

        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGoNight(10)));
        for (var returned = 0; returned < 2; returned++)
        {
            Assert.Equal(["player-1 to player-1", "player-1 to player-3"], Whisper("player-1"));
            Assert.Equal(["player-2 to player-2"], Whisper("player-2"));
            table.Phones[0].Join();
            table.Phones[1].Join();
            table.Clock.Run(2);
        }
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGoDay()));
        Assert.Equal(4, Whisper("player-2").Length);
        Assert.Empty(table.Errors);
    }
}
