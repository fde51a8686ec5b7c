using System.Net;
using System.Net.Sockets;

namespace Tarnwick.Services;

/// <summary>The ports on which the services and their matches are reached. Each is even: the one above it is for its web sockets.</summary>
/// <param name="first">
/// Where the load balancer and the web API listen. What else is opened takes those after it, so that a host opens one small range to his friends.
/// Without it any will do.
/// </param>
public sealed class ServicePorts(int? first)
{
    public ServicePorts() : this(null) { }

    /// <summary>The port of the services, unless the host sets another.</summary>
    public const int Usual = 9500;

    /// <summary>Ports of the services: web, talk, friends' lines. Each match has two: game and voices.</summary>
    const int OfServices = 3, OfMatch = 2;

    readonly HashSet<int> given = [];

    /// <summary>The last port in use while that many matches run.</summary>
    public static int Last(int first, int matches) => first + 2 * (OfServices + OfMatch * matches) - 1;

    /// <summary>The next free port. It is given to nobody else until it is returned: the program that is to listen there may need a while to begin.</summary>
    public int Take()
    {
        for (var port = first + 2; port < IPEndPoint.MaxPort; port += 2)
            if (!given.Contains(port.Value) && IsFree(port.Value) && given.Add(port.Value)) return port.Value;
        return MatchServerPrograms.FreePort();
    }

    public void Return(int port) => given.Remove(port);

    /// <summary>Whether nobody uses a port at the moment, neither for UDP nor for TCP, nor the one above it for web sockets.</summary>
    public static bool IsFree(int port)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        using var other = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        using var above = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Any, port));
            other.Bind(new IPEndPoint(IPAddress.Any, port));
            above.Bind(new IPEndPoint(IPAddress.Any, port + WebSocketNetwork.Above));
            return true;
        }
        catch (SocketException) { return false; }
    }
}
