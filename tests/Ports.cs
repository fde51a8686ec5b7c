using System.Net;
using System.Net.Sockets;
using Tarnwick.Services;

namespace Tarnwick.Tests;

/// <summary>Ports of this machine for tests with real connections.</summary>
static class Ports
{
    /// <summary>Between the ports that the program chooses and those that the system gives away. Both could take a free one at any time.</summary>
    const int First = 30_000, End = 32_768;

    /// <summary>Services also use the next ports, with two for each match.</summary>
    const int Each = 16;

    /// <summary>Shows other test runs which ports are taken, until this one ends.</summary>
    static readonly List<Socket> signs = [];

    /// <summary>A port for this test alone, as are the fourteen above it.</summary>
    public static int Take()
    {
        var start = new Random().Next(End / Each);
        for (var tried = 0; tried < End / Each; tried++)
        {
            var port = (start + tried) % (End / Each) * Each;
            if (port < First) continue;
            var sign = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            try
            {
                sign.Bind(new IPEndPoint(IPAddress.Loopback, port + Each - 1));
                sign.Listen();
                if (ServicePorts.IsFree(port))
                {
                    lock (signs) signs.Add(sign);
                    return port;
                }
            }
            catch (SocketException)
            {
                // Another test has them.
            }
            sign.Dispose();
        }
        throw new IOException("No ports are left for tests.");
    }

    /// <summary>
    /// Takes calls at the IPv6 address of "localhost", and never answers, as firewalls do. The test is skipped where that name has no such address.
    /// </summary>
    public static TcpListener Silence(int port)
    {
        var silent = new TcpListener(IPAddress.IPv6Loopback, port);
        try
        {
            Assert.SkipUnless(Dns.GetHostAddresses("localhost").Length > 1, "Here, \"localhost\" has only one address.");
            silent.Start();
        }
        catch (SocketException e) { Assert.Skip(e.Message); }
        return silent;
    }
}
