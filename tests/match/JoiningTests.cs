using System.Reflection;

namespace Tarnwick.Tests.Match;

public class JoiningTests
{
    [Message("test.Counted", Direction.ToPhone)]
    sealed class Counted : Message
    {
        public int Number;

        public override void Travel(Wire wire) => wire.Int(ref Number);
    }

    static MasterWorkerNetworkManager Network(GameProcess process) => process.Scenes.Find<MasterWorkerNetworkManager>()!;

    static List<int> Count(Phone phone)
    {
        var heard = new List<int>();
        phone.Process.Run(() => MessageManager.SubscribeReusable<Counted>(heard, message => heard.Add(message.Number)));
        return heard;
    }

    [Fact]
    public void PhonesJoinAndTheirCommandsCarryTheirOwnId()
    {
        var table = new Table(3);
        var heard = new List<string>();
        table.JoinAll();
        table.Server.Run(() => table.Server.Scenes.Find<MasterWorkerCommand>()!.onCommandReceivedEvent.Add(
            e => heard.Add($"{e.Command.SenderId} {e.Command.Name} {e.Command.DataHandler.Text("ControllerId")}")));

        table.Phones[0].Send(CommandNames.GoNextPlayer);
        table.Phones[2].Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", "player-1"));
        table.Clock.Run(0.5);

        Assert.Equal(["player-1 GoNextPlayer ", "player-3 StatusQueryVote player-1"], heard.Order());
        Assert.All(table.Phones, phone => Assert.Equal(phone.Id, phone.Blackboard.Text(PublicDataKeys.OwnerId)));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void APhoneThatIsSlowToShowTheTableStaysConnected()
    {
        var table = new Table(1);
        var phone = table.Phones[0].Process;
        var isReady = false;
        phone.Run(() => MasterBroadcast.SubscripBroadcast(this, (SetupReadyEvent _) => { isReady = true; }));
        table.Phones[0].Join();
        Assert.True(table.Clock.Until(() => isReady, 5));
        table.Clock.Remove(phone);
        table.Clock.Run(8);
        table.Clock.Add(phone);
        table.Clock.Run(1);
        Assert.Single(Network(phone).transport.GetClients());
        Assert.Single(table.Server.Seats());
    }

    [Theory]
    [InlineData("player-1", "device of somebody else")]
    [InlineData("nobody", "device of nobody")]
    public void AnUnknownPhoneIsRefusedAndDisplacesNobody(string id, string device)
    {
        var table = new Table(2);
        table.JoinAll();
        var heard = Count(table.Phones[0]);
        var stranger = new Phone(table, id, "غریبه", 99, device);
        var told = Count(stranger);
        var commands = 0;
        table.Server.Run(() => table.Server.Scenes.Find<MasterWorkerCommand>()!.onCommandReceivedEvent.Add(_ => commands++));

        stranger.Join();
        table.Clock.Run(0.1);
        stranger.Send(CommandNames.GoNextPlayer);
        table.Clock.Run(1);
        table.Server.Run(() => Network(table.Server).LinesHandler.SendToGlobal(new Counted { Number = 7 }));
        table.Clock.Run(1);

        Assert.Equal([7], heard);
        Assert.Empty(told);
        Assert.Equal("", stranger.Blackboard.Text(PublicDataKeys.OwnerId));
        Assert.Equal(0, commands);
        Assert.Equal(2, Network(table.Server).transport.GetClients().Length);
    }

    [Fact]
    public void MessagesInTheNameOfTheServerOrOfOthersAreIgnored()
    {
        var table = new Table(3);
        table.JoinAll();
        var known = table.OfTheMatch(table.Server);
        var forger = table.Phones[1].Process;
        var victim = table.Clock.Await(forger, () => MasterJobManager.DoJob(new MasterJobGetPlayer("player-1"))).Player!;
        void Send(Message message) => forger.Run(() => Network(forger).LinesHandler.SendToGlobal(message));

        foreach (var type in typeof(MessageDie).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<MessageAttribute>() is not { Direction: Direction.ToPhone }) continue;
            var message = (Message)Activator.CreateInstance(type)!;
            foreach (var field in type.GetFields())
                if (field.FieldType == typeof(int)) field.SetValue(message, victim.EntityId);
                else if (field.FieldType == typeof(string)) field.SetValue(message, victim.ConnectionId);
                else if (field.FieldType == typeof(string[])) field.SetValue(message, new[] { victim.ConnectionId });
            Send(message);
        }
        table.Clock.Run(3);
        foreach (var process in table.Phones.Select(static phone => phone.Process).Append(table.Server))
            Assert.Equal(known, table.OfTheMatch(process));

        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AHundredReconnectionsLoseNoMessages()
    {
        var table = new Table(3);
        table.JoinAll();
        var (stays, returns) = (table.Phones[0], table.Phones[1]);
        var all = Count(stays);
        var some = Count(returns);
        Count(table.Phones[2]);
        var number = 0;
        var missing = new List<string>();

        void Say(int times) => table.Server.Run(() =>
        {
            for (var i = 0; i < times; i++) Network(table.Server).LinesHandler.SendToGlobal(new Counted { Number = number++ });
        });

        for (var round = 0; round < 100; round++)
        {
            if (round % 2 == 0) Say(20);
            // Half of the times the phone disconnects properly; otherwise its program just starts again.
            if (round % 4 < 2) returns.Process.Run(() => Network(returns.Process).Disconnect());
            returns.Join();
            table.Clock.Run(0.02);
            if (round % 2 == 0) Say(20);
            Assert.True(table.Clock.Until(() => Network(returns.Process).LinesHandler.GlobalLine.PeerList.Count > 0
                && Network(table.Server).LinesHandler.FindPlayerLine(returns.Id) is not null, 5));
            table.Clock.Run(0.2);
            var first = number;
            some.Clear();
            Say(10);
            table.Clock.Run(0.2);
            if (!some.SequenceEqual(Enumerable.Range(first, 10))) missing.Add($"round {round}: {string.Join(' ', some)}");
        }
        table.Clock.Run(20);

        Assert.Empty(missing);
        Assert.Equal(Enumerable.Range(0, number), all);
        var lines = Network(table.Server).LinesHandler;
        Assert.Equal(3, lines.GlobalLine.PeerList.Count);
        Assert.Equal(lines.GlobalLine.PeerList.Order(), Network(table.Server).transport.GetClients().Order());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AServerThatNobodyJoinsEndsItself()
    {
        var table = new Table(2);
        table.Clock.Run(60);
        Assert.Null(table.Server.ExitCode);
        table.Clock.Run(15);
        Assert.Equal(0, table.Server.ExitCode);
    }

    [Fact]
    public void AnEmptyServerWaitsSomeMinutesForItsPlayers()
    {
        var table = new Table(2);
        table.JoinAll();
        var stays = table.Phones[0];
        table.Clock.Remove(table.Phones[1].Process);
        for (var times = 0; times < 2; times++)
        {
            stays.Process.Do(() => Network(stays.Process).Disconnect());
            table.Clock.Run(150);
            stays.Join();
            table.Clock.Run(200);
        }
        Assert.Null(table.Server.ExitCode);
        table.Clock.Remove(stays.Process);
        table.Clock.Run(200);
        Assert.Equal(0, table.Server.ExitCode);
    }

    [Fact]
    public void AMatchGoesOnAfterItsComputerHasSlept()
    {
        var table = new Table(2);
        table.JoinAll();
        table.Server.Step(table.Clock.Now + 200 * TimeSpan.TicksPerSecond);
        Assert.Null(table.Server.ExitCode);
    }
}
