using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Tarnwick.Tests.Framework;

public sealed class UdpTransportTests : DatagramTransportTests
{
    readonly Socket reserved = Reserve();

    protected override INetwork Network { get; } = new UdpNetwork();
    protected override int Port => ((IPEndPoint)reserved.LocalEndPoint!).Port;

    public override void Dispose()
    {
        base.Dispose();
        reserved.Dispose();
    }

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

    /// <summary>Reserves a port number that the system never assigns by itself; other tests on this machine see that it is taken.</summary>
    static Socket Reserve()
    {
        for (var random = new Random(); ;)
        {
            var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            try
            {
                socket.Bind(new IPEndPoint(IPAddress.Any, random.Next(10_000, 30_000)));
                socket.Listen();
                return socket;
            }
            catch (SocketException) { socket.Dispose(); }
        }
    }
}
