using System.Net;
using System.Net.Sockets;

namespace Tarnwick.Tests.Framework;

public sealed class UdpTransportTests : TransportTests
{
    readonly Socket reserved = Reserve();

    protected override INetwork Network { get; } = new UdpNetwork();
    protected override int Port => ((IPEndPoint)reserved.LocalEndPoint!).Port;

    public override void Dispose()
    {
        base.Dispose();
        reserved.Dispose();
    }

    /// <summary>Time passes ten times as fast as outside, so that the network keeps up with it.</summary>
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
    public void AServerIsFoundByItsName()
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

    /// <summary>Takes a port number that the system gives to nobody by itself; other tests on this machine see that it is taken.</summary>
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
