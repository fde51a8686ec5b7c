using System.Net;
using System.Net.Sockets;

namespace Tarnwick.Services;

/// <summary>The ports of the services and of their matches. Each is even; the next one is for its web sockets.</summary>
/// <param name="first">
/// Port of the load balancer and the web API. All others follow it, so that a host opens only one small range to his friends. Without it, any free ports are
/// used.
/// </param>
public sealed class ServicePorts(int? first)
{
    public ServicePorts() : this(null) { }

    /// <summary>The default port of the services.</summary>
    public const int Default = 9500;

    /// <summary>Ports of the services: web, talk, friends' connections. Each match has two: game and voices.</summary>
    const int OfServices = 3, OfMatch = 2;

    /// <summary>
    /// Ports in use. For a match's port, a socket shows other hosts' services on this machine that it is taken, because the match server starts slowly. It uses
    /// TCP, which the match doesn't need there.
    /// </summary>
    readonly Dictionary<int, Socket?> given = [];

    /// <summary>Called with each port that a match gets.</summary>
    public Action<int>? Taken { get; init; }

    /// <summary>The last port in use while that many matches run.</summary>
    public static int Last(int first, int matches) => first + 2 * (OfServices + OfMatch * matches) - 1;

    /// <summary>Finds the next free port for a service, which listens there at once.</summary>
    public int Take()
    {
        for (var port = first + 2; port < IPEndPoint.MaxPort; port += 2)
            if (!given.ContainsKey(port.Value) && IsFree(port.Value) && given.TryAdd(port.Value, null)) return port.Value;
        return MatchServerPrograms.FreePort();
    }

    /// <summary>Reserves the next free port for a match, until it is returned.</summary>
    public int TakeForMatch()
    {
        while (true)
        {
            var port = Take();
            if (!given.ContainsKey(port)) return port;
            var sign = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            try
            {
                sign.Bind(new IPEndPoint(IPAddress.Any, port));
                // Only then is the port closed to others.
                sign.Listen(1);
            }
            catch (SocketException)
            {
                // Others were faster.
                sign.Dispose();
                Return(port);
                continue;
            }
            given[port] = sign;
            Taken?.Invoke(port);
            return port;
        }
    }

    public void Return(int port)
    {
        if (given.Remove(port, out var sign)) sign?.Dispose();
    }

    /// <summary>Whether a port is free, for UDP, for TCP, and the next one for web sockets.</summary>
    public static bool IsFree(int port)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        using var other = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        using var above = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Any, port));
            other.Bind(new IPEndPoint(IPAddress.Any, port));
            above.Bind(new IPEndPoint(IPAddress.Any, port + WebSocketNetwork.PortOffset));
            return true;
        }
        catch (SocketException) { return false; }
    }
}
