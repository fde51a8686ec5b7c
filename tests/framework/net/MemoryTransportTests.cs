namespace Tarnwick.Tests.Framework;

public sealed class MemoryTransportTests : DatagramTransportTests
{
    readonly MemoryNetwork network;

    public MemoryTransportTests() => network = new(Clock, seed: 7) { Delay = 0.04, Jitter = 0.05 };

    protected override INetwork Network => network;
    protected override int Port => 9050;
    protected override bool Until(Func<bool> test, double seconds) => Clock.Until(test, seconds);

    [Fact]
    public void AShortInterruptionLosesNothingAndALongOneEndsTheConnection()
    {
        var (server, phone) = Connected();
        var other = Start("other");
        Assert.True(Answer(other.Connect(Port)));

        network.Cut(phone.Process);
        foreach (var i in Enumerable.Range(0, 20))
        {
            phone.Send(new Ask { Text = $"{i}" });
            server.Send(new Tell { Text = $"{i}" });
            Clock.Run(0.2);
        }
        Assert.Empty(server.Heard);
        Assert.Empty(phone.Heard);
        network.Restore(phone.Process);
        Clock.Run(0.2);
        Assert.Equal(Enumerable.Range(0, 20).Select(i => $"0: {i}"), server.Heard);
        Assert.Equal(Enumerable.Range(0, 20).Select(i => $"0: {i}"), phone.Heard);

        var began = Clock.Time;
        network.Cut(phone.Process);
        phone.Send(new Ask { Text = "lost" });
        Assert.True(Until(() => phone.Events.Count == 2 && server.Events.Count == 3, 10));
        Assert.InRange(Clock.Time - began, 4, 5.1);
        Assert.Equal(["0 came", "1 came", "0 went"], server.Events);
        Assert.Equal(["connected"], other.Events);
        Assert.False(Answer(phone.Connect(Port)));

        // The next peer gets the id of the one who left.
        network.Restore(phone.Process);
        Assert.True(Answer(phone.Connect(Port)));
        Assert.Equal([1, 0], server.Transport.GetClients());
        Clock.Run(1);
        Assert.Equal(20, server.Heard.Count);
    }

    [Fact]
    public void ANewServerCanUseTheCrashedOnesPort()
    {
        var (server, phone) = Connected();
        server.Process.Quit();
        Assert.True(Start("next").Listen(Port));
        Assert.True(Until(() => phone.Events is [_, "disconnected"], 6));
        Assert.True(Answer(phone.Connect(Port)));
    }

    [Fact]
    public void EveryDatagramIsReported()
    {
        var heard = new List<string>();
        network.Sent.Add(datagram => heard.Add($"{datagram.From.Name} to {datagram.To.Name}: {datagram.Bytes.Length}"));
        var (server, phone) = Connected();
        Assert.True(Answer(Start("other").Connect(Port)));
        phone.Send(new Ask { Text = "abc" });
        server.Send(new Tell { Text = "a" });
        Assert.Equal(["phone to server: 15", "server to phone: 13", "server to other: 13"], heard);
    }

    [Fact]
    public void UnreliablePacketsMayBeLostOrReorderedAndAreNotKeptForLater()
    {
        var (server, phone) = Connected();
        var heard = new List<byte>();
        server.Transport.NetManager.ReceivedOnce += (_, bytes, start, _) => heard.Add(bytes[start]);
        void Say(int from, int to)
        {
            for (var i = from; i < to; i++) phone.Process.Do(() => phone.Transport.NetManager.SendOnce(0, [(byte)i]));
            Clock.Run(.2);
        }
        network.Loss = .2;
        Say(0, 100);
        Assert.InRange(heard.Count, 65, 95);
        Assert.NotEqual(heard.Order(), heard);

        (network.Loss, network.Jitter) = (0, 0);
        heard.Clear();
        Say(100, 105);
        network.Cut(phone.Process);
        Say(105, 110);
        network.Restore(phone.Process);
        Say(110, 112);
        Assert.Equal([100, 101, 102, 103, 104, 110, 111], heard);
    }
}
