namespace Tarnwick.Tests.Services;

public class RandomQueueTests
{
    [Fact]
    public void FourPlayersMeetInTheQueueTalkAndJoinAMatch()
    {
        var town = new Town();
        LobbyPhone[] phones = [.. Enumerable.Range(1, 4).Select(number => town.Phone(number))];
        var counts = new List<int>();
        var said = new List<QueueMessageReceivedEvent>();
        var queue = phones[0].Find<MasterWorkerRandomMatchMaker>();
        queue.onQueuePlayerCountChangedEvent.Add(changed => counts.Add(changed.Count));
        queue.onReceivedMessageInQueue.Add(said.Add);

        foreach (var phone in phones[..3]) phone.Queue();
        town.Until(() => counts.LastOrDefault() == 3);
        phones[1].Process.Do(() => MasterJobManager.DoJob(
            new MasterJobSendMessageToQueue(phones[1].Id, phones[1].Name, 3, "سلام زشت")).Detach(this));
        phones[2].Send(CustomCommandNames.SendMessageToRandom, new CustomDynamicData("Message", new string('x', 1000)));
        phones[2].SendAs(phones[0].Id, CustomCommandNames.SendMessageToRandom, new("DisplayName", "مدیر"), new("Message", "دروغ"));
        town.Until(() => said.Count == 2);
        phones[1].Process.Do(() => MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this));
        town.Until(() => counts[^1] == 2);
        Assert.Equal((false, true), (phones[1].IsQueued, phones[2].IsQueued));
        phones[1].Queue();
        phones[3].Queue();
        town.Until(() => phones.All(phone => phone.IsInMatch));

        Assert.Equal([1, 2, 3, 2, 3, 4], counts);
        // The server identifies the speaker by his connection.
        Assert.Equal(
            [(phones[1].Id, phones[1].Name, 3, "سلام ***"), (phones[2].Id, phones[2].Name, 3, "دروغ")],
            said.Select(line => (line.UniqId, line.DisplayName, line.MapId, line.Message)).Order());
        Assert.Single(town.Servers);
        Assert.All(phones, phone => Assert.Equal(
            ["MatchType Random", "SetupId Classic"], phone.Match!.Data.Select(entry => $"{entry.key} {entry.value.stringValue}")));
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void AFloodOfConnectionsDisplacesNobodyFromTheQueue()
    {
        var town = new Town();
        var phone = town.Phone(1);
        phone.Queue();
        town.Until(() => phone.IsQueued);
        var flood = town.Make("flood");
        flood.Do(() =>
        {
            for (var calls = 0; calls <= Strangers.Most; calls++) town.Network.Open().Connect("", Town.Port);
        });
        town.Clock.Run(3);
        Assert.True(phone.IsQueued);
    }

    [Fact]
    public void RegularsDoNotWaitForAPlayerWhoHasLeft()
    {
        var town = new Town(new() { Port = Town.Port, PlayersToStart = 6, LongestWait = 30 });
        var (phone, counts) = (town.Phone(1), new List<int>());
        phone.Find<MasterWorkerRandomMatchMaker>().onQueuePlayerCountChangedEvent.Add(changed => counts.Add(changed.Count));
        phone.Queue();
        town.Until(() => counts.Contains(3), 30);
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this));
        town.Clock.Run(60);
        Assert.Empty(town.Servers);
        counts.Clear();
        phone.Queue();
        town.Until(() => phone.IsInMatch, 40);
        Assert.Equal([1, 2, 3, 4, 5, 6], counts);
        Assert.Empty(town.Errors);
    }

    [Theory]
    [InlineData("Hybird", "Hybird")]
    [InlineData("../decks/Hybird", "Classic")]
    public void AnUnknownVariantIsReplacedByTheUsualOne(string asked, string played)
    {
        var town = new Town(new() { Port = Town.Port, PlayersToStart = 1 });
        var phone = town.Phone(1);
        phone.Queue(new CustomDynamicData("SetupId", asked));
        town.Until(() => phone.IsInMatch);
        Assert.Contains(phone.Match!.Data, entry => entry.key == "SetupId" && entry.value.stringValue == played);
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData("another device", false)]
    [InlineData("a/device", false)]
    public void OnlyTheSameDeviceCanTakeOverAPlayersPlace(string? device, bool takes)
    {
        var town = new Town();
        var (first, second) = (town.Phone(1), town.Phone(1, device));
        var isTold = false;
        first.Process.Do(() => MasterBroadcast.SubscripBroadcast(this, (SeatTakenOverEvent _) => { isTold = true; }));
        first.Queue();
        town.Clock.Run(0.5);
        second.Queue();
        town.Clock.Run(0.5);

        Assert.Equal((!takes, takes, takes), (first.IsQueued, second.IsQueued, isTold));
    }
}
