using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Tarnwick.Tests.Framework;

public sealed class UdpTransportTests : DatagramTransportTests
{
    protected override INetwork Network { get; } = new UdpNetwork();
    protected override int Port { get; } = Ports.Take();

    /// <summary>The clock runs ten times as fast as real time, which the network can follow.</summary>
    protected override bool Until(Func<bool> test, double seconds)
    {
        for (var end = Clock.Time + seconds; !test(); Clock.Run(0.01))
        {
            if (Clock.Time > end) return false;
            Thread.Sleep(1);
        }
        return true;
    }

    [Fact]
    public void AServerIsFoundByItsHostName()
    {
        var (server, phone) = (Start("server"), Start("phone"));
        server.Listen(Port);
        var unknown = new string('x', 64);
        Assert.False(Answer(phone.Connect(Port, unknown), 0.5));
        Assert.Equal(["disconnected"], phone.Events);
        var given = phone.Connect(Port, "localhost");
        phone.Disconnect();
        Assert.False(Answer(given, 0.5));
        Assert.True(Answer(phone.Connect(Port, "localhost")));
        Assert.Single(server.Transport.GetClients());
    }

    /// <summary>Announces more parts of each long message than it sends.</summary>
    sealed class Endless() : PacketLayerBase(0)
    {
        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length) { }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            if ((data[offset] & 0x80) != 0) data[offset + 8] = 30;
        }
    }

    [Fact]
    public void APeerThatNeverEndsAMessageIsDisconnected()
    {
        var (server, phone) = Connected();
        var stranger = new NetManager(new EventBasedNetListener(), new Endless()) { IPv6Enabled = false, PingInterval = 50 };
        try
        {
            stranger.Start();
            stranger.Connect(IPAddress.Loopback.ToString(), Port, "");
            Assert.True(Until(() => stranger.FirstPeer?.ConnectionState == ConnectionState.Connected, 5));
            stranger.FirstPeer.Send(new byte[20_000], DeliveryMethod.ReliableOrdered);
            Assert.True(Until(() => server.Events is [_, _, "1 went"], 15));
            Assert.Equal([0], server.Transport.GetClients());
        }
        finally { stranger.Stop(); }
    }

    /// <summary>
    /// Acts for a machine that has never called: knows what a server needs to hear from it, but not what reaches it. Counts the bytes on both ways.
    /// </summary>
    sealed class Forger() : PacketLayerBase(0)
    {
        const int Headers = 28, Ping = 4, ConnectAccept = 7;

        public int Sent { get; private set; }
        public int Caused { get; private set; }
        public bool Guesses { get; init; }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) => Sent += length + Headers;

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            Caused += length + Headers;
            var kind = data[0] & 0x1f;
            if (kind == Ping && Guesses) data[2] ^= 1;
            else if (kind != ConnectAccept) length = 0;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AServerFloodsNobodyWhoseAddressAStrangerUses(bool guesses)
    {
        var server = Start("server");
        Assert.True(server.Listen(Port));
        server.Transport.OnServerConnectedEvent += peer => server.Send(new Tell { Text = new('a', 50_000) }, peer);
        var forger = new Forger { Guesses = guesses };
        var stranger = new NetManager(new EventBasedNetListener(), forger) { IPv6Enabled = false };
        try
        {
            stranger.StartInManualMode(0);
            stranger.Connect(IPAddress.Loopback.ToString(), Port, "");
            Assert.True(Until(() =>
            {
                stranger.PollEvents();
                stranger.ManualUpdate(10);
                return stranger.FirstPeer?.ConnectionState == ConnectionState.Connected;
            }, 5));
            var hello = Wire.Writer();
            server.Process.Do(() => MessageManager.WriteSerialized(hello, new Ask { Text = "hello" }));
            stranger.FirstPeer.Send(hello.Written.ToArray(), DeliveryMethod.ReliableOrdered);
            // He sends nothing more, so that only the server's own repetitions count.
            stranger.ManualUpdate(10);
            Until(() =>
            {
                stranger.PollEvents();
                return false;
            }, 12);
            Assert.Empty(server.Events);
            Assert.Empty(server.Heard);
            Assert.InRange(forger.Caused, 1, 3 * forger.Sent);
        }
        finally { stranger.Stop(); }
    }

    /// <summary>Loses the first pings of the server.</summary>
    sealed class BadLine(int pings) : PacketLayerBase(0)
    {
        int left = pings;

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) { }

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            const int Ping = 4;
            if ((data[0] & 0x1f) == Ping && left-- > 0) length = 0;
        }
    }

    /// <param name="frame">Length of the server's frame in which the phone calls. On a slow machine a match server takes seconds for its first one.</param>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(3, 2, 0)]
    [InlineData(0, 0, 8)]
    public void APhoneOnABadLineOrWithASlowServerIsHeard(int lost, double after, double frame)
    {
        var server = Start("server");
        Assert.True(server.Listen(Port));
        var phone = new NetManager(new EventBasedNetListener(), new BadLine(lost)) { IPv6Enabled = false };
        var hello = Wire.Writer();
        server.Process.Do(() => MessageManager.WriteSerialized(hello, new Ask { Text = "hello" }));
        try
        {
            phone.StartInManualMode(0);
            var line = phone.Connect(IPAddress.Loopback.ToString(), Port, "");
            if (frame > 0)
            {
                Until(static () => false, .1);
                Clock.Remove(server.Process);
                Clock.Run(frame);
                Clock.Add(server.Process);
            }
            Assert.True(Poll(() => line.ConnectionState == ConnectionState.Connected, 5));
            line.Send(hello.Written.ToArray(), DeliveryMethod.ReliableOrdered);
            var began = Clock.Time;
            Assert.True(Poll(() => server.Heard.Count > 0, 5));
            Assert.InRange(Clock.Time - began, after - .2, after + 1);
            Assert.False(Poll(() => server.Events.Count > 1, 7));
            Assert.Equal(["0: hello"], server.Heard);
        }
        finally { phone.Stop(); }

        bool Poll(Func<bool> test, double seconds) => Until(() =>
        {
            phone.PollEvents();
            phone.ManualUpdate(10);
            return test();
        }, seconds);
    }

    /// <summary>
    /// Strangers call thousands of times without ever answering, while phones need some time for their own answer: many times from one address, or, more slowly,
    /// each time from another, when friends who share an address must not be taken for the busiest.
    /// </summary>
    [Theory]
    [InlineData(1, 30)]
    [InlineData(2, 3)]
    public void AFloodOfCallsKeepsNobodyElseOut(int phones, int calls)
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "There, a machine can call itself by no other address than 127.0.0.1.");
        var server = Start("server");
        Assert.True(server.Listen(Port));
        // The library's request to connect: its version, a time, the caller's number for the connection, and an address that isn't checked.
        byte[] call = [6, 13, 0, 0, 0, .. BitConverter.GetBytes(Clock.Now), 0, 0, 0, 0, 16, .. new byte[16]];
        var address = 0;
        void Flood(int times)
        {
            for (var i = 0; i < times; i++)
            {
                if (phones > 1) address++;
                using var stranger = new UdpClient(new IPEndPoint(IPAddress.Parse($"127.1.{address / 250}.{address % 250 + 1}"), 0));
                stranger.Send(call, new IPEndPoint(IPAddress.Loopback, Port));
            }
        }
        NetManager[] friends = [.. Enumerable.Range(0, phones).Select(static _ => new NetManager(new EventBasedNetListener(), new BadLine(3)) { IPv6Enabled = false })];
        try
        {
            for (var i = 0; i < 20; i++)
            {
                Flood(100);
                Clock.Run(.01);
            }
            foreach (var phone in friends)
            {
                // With an address of its own, because it may get the port of a stranger whom the server still asks for an answer.
                phone.StartInManualMode(IPAddress.Loopback, IPAddress.IPv6None, 0);
                phone.Connect(IPAddress.Loopback.ToString(), Port, "");
            }
            Assert.True(Until(() =>
            {
                Flood(calls);
                foreach (var phone in friends)
                {
                    phone.PollEvents();
                    phone.ManualUpdate(10);
                }
                return server.Events.Count == phones;
            }, 4));
        }
        finally
        {
            foreach (var phone in friends) phone.Stop();
        }
    }
}
