using System.Net;

namespace Tarnwick.Framework;

/// <summary>
/// One end of a reliable, ordered datagram network: the real one, or the one in memory that tests use.
/// Its events come from <see cref="Poll"/> alone.
/// </summary>
public interface IEndpoint
{
    /// <summary>Opens a port for others to connect to; false when it can't be had. Ends what this end did before.</summary>
    bool Listen(int port);

    /// <summary>Begins to connect; the events tell how it ends. The server is always peer 0. Ends what this end did before.</summary>
    void Connect(string address, int port);

    /// <summary>Raises the events of everything that happened since the last call, then sends what waits.</summary>
    void Poll();

    /// <summary>Throws when the datagram is longer than any that the other side takes.</summary>
    void Send(int peer, ReadOnlySpan<byte> datagram);

    /// <summary>Sends what is worthless when late, such as a voice. It may be lost or overtaken, and must fit into one packet.</summary>
    void SendOnce(int peer, ReadOnlySpan<byte> datagram);

    /// <summary>
    /// Ends a connection or the attempt to make one. Queued datagrams are lost with it: whoever must say a last thing lets
    /// the other side close.
    /// </summary>
    void Disconnect(int peer);

    /// <summary>Ends everything at once; no event tells of it.</summary>
    void Stop();

    /// <summary>Who is connected, in the order of their coming. An id returns soon after its connection has ended.</summary>
    IReadOnlyList<int> Peers { get; }

    /// <summary>The machine from which somebody has come; null where that can't be told.</summary>
    IPAddress? AddressOf(int peer);

    event Action<int>? Connected;

    /// <summary>A connection has ended, or an attempt has failed; with the reason, which is <see cref="Silence"/> when nobody ended it.</summary>
    event Action<int, string>? Disconnected;

    event Action<int, byte[], int, int>? Received;

    const string Silence = "Timeout";

    /// <summary>What was sent once. The bytes are the listener's to change until he returns.</summary>
    event Action<int, byte[], int, int>? ReceivedOnce;
}

/// <summary>
/// The network that a process reaches; it gives each transport its end. A process is given another than the real one by
/// <c>process.Use&lt;INetwork&gt;(network)</c>.
/// </summary>
public interface INetwork
{
    IEndpoint Open();
}

public static class ProcessNetwork
{
    /// <summary>The network that was given to the process, else the real one.</summary>
    public static INetwork Network(this GameProcess process) => process.Has<INetwork>(out var network) ? network : process.The<UdpNetwork>();
}
