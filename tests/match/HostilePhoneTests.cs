namespace Tarnwick.Tests.Match;

/// <summary>What a changed phone can do to a match server, and through it to the others.</summary>
public class HostilePhoneTests
{
    static MasterWorkerNetworkManager Network(GameProcess process) => process.Scenes.Find<MasterWorkerNetworkManager>()!;

    static MessageUserConnectionData Hello(string id, string name = "", params CustomDynamicData[] data) =>
        new() { DeviceId = $"device of {id}", UniqId = id, DisplayName = name, CustomData = data };

    /// <summary>A player's name and looks are sent to everybody with each change of the seats.</summary>
    [Fact]
    public void OversizedNamesAndLooksAreLimited()
    {
        var table = new Table(3, change: static match => match with { DisplayNames = [""] });
        var (told, text) = (0, new string('س', 4000));
        table.Network.Sent.Add(sent => told = Math.Max(told, sent.From == table.Server ? sent.Bytes.Length : 0));
        table.Phones[0].Join();
        foreach (var id in new[] { "player-2", "player-3" })
        {
            var changed = new Stranger(table, id);
            table.Clock.Run(0.2);
            changed.Send(Hello(id, new('س', 2000), new("Custom", text + (id == "player-2" ? "" : "+")), new("MedalId", text), new("More", text)));
            table.Clock.Run(1);
        }
        Assert.InRange(told, 8000, 20_000);
        var seats = table.Phones[0].Process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true);
        Assert.Equal([0, 0, 4000], seats.Select(static player => player.CustomData.Text("Custom").Length).Order());
        Assert.InRange(seats.Max(static player => player.DisplayName.Length), 12, 40);
        Assert.Empty(table.Errors);
    }

    /// <summary>Each hello makes the server send all news again, to the sender and to the others.</summary>
    [Fact]
    public void APhoneIsAdmittedOnceHoweverOftenItAsks()
    {
        var table = new Table(2);
        table.JoinAll();
        var admitted = 0;
        Network(table.Server).connectEvent.Add(_ => admitted++);
        table.Clock.Remove(table.Phones[1].Process);
        var changed = new Stranger(table);
        table.Clock.Run(0.2);
        for (var times = 0; times < 500; times++) changed.Send(Hello("player-2", "بازیکن 1"));
        table.Clock.Run(1);
        changed.Send(Hello("player-1"));
        // The old connection stays open for some seconds, so that the phone can hear why it is closed.
        table.Clock.Run(6);

        Assert.Equal(1, admitted);
        Assert.Equal("بازیکن 2", table.Ask(new MasterJobGetPlayer("player-2")).Player!.DisplayName);
        Assert.Equal(2, table.Ask(new MasterJobGetConnectedPeers()).PeersCount);
    }

    [Fact]
    public void OnlyThePlayerWhoAsksForVariablesIsToldThem()
    {
        var scripted = new ScriptedTable();
        scripted.Told.Clear();
        var phone = scripted.Table.Phones[0].Process;
        phone.Do(() =>
        {
            for (var times = 0; times < 500; times++) Network(phone).LinesHandler.SendToGlobal(new MessageNewNameVariableAdded { Id = "Core" });
        });
        scripted.Table.Clock.Run(1);
        Assert.Equal(["player-1"], scripted.Told.Distinct());
        Assert.InRange(scripted.Told.Count, 1, 30);
    }

    [Fact]
    public void UnidentifiedConnectionsMakeRoomForPlayers()
    {
        var table = new Table(2);
        table.Phones[0].Join();
        table.Clock.Run(1);
        Stranger[] crowd = [.. Enumerable.Range(0, 50).Select(number => new Stranger(table, $"stranger {number}"))];
        table.Clock.Run(1);
        Assert.All(crowd, static stranger => Assert.True(stranger.IsConnected));
        table.Phones[1].Join();
        table.Clock.Run(1);
        Assert.Equal(2, table.Server.Seats().Length);
        table.Clock.Run(5);
        Assert.DoesNotContain(crowd, static stranger => stranger.IsConnected);
        Assert.Empty(table.Errors);
    }
}
