using System.Net;

namespace Tarnwick.Framework;

/// <summary>
/// An end of a reliable, ordered datagram network: the real one, or the one in memory for tests. Its events are raised only by <see cref="Poll"/>.
/// </summary>
public interface IEndpoint
{
    /// <summary>Opens a port for others to connect to; false if it isn't free. Ends all previous connections.</summary>
    bool Listen(int port);

    /// <summary>Starts to connect; events tell the result. The server is always peer 0. Ends all previous connections.</summary>
    void Connect(string address, int port);

    /// <summary>Raises the events for everything that has happened since the last call, then sends waiting data.</summary>
    void Poll();

    /// <summary>Throws if the datagram is too long for the other side.</summary>
    void Send(int peer, ReadOnlySpan<byte> datagram);

    /// <summary>Sends data that are useless when late, such as a voice. They can be lost or arrive out of order, and must fit into one packet.</summary>
    void SendOnce(int peer, ReadOnlySpan<byte> datagram);

    /// <summary>
    /// Closes a connection, or stops an attempt to connect. Datagrams that are still waiting are lost, so after a last message let the other side close.
    /// </summary>
    void Disconnect(int peer);

    /// <summary>Ends all connections at once, without events.</summary>
    void Stop();

    /// <summary>Connected peers, in the order in which they came. An id is soon reused after its connection has ended.</summary>
    IReadOnlyList<int> Peers { get; }

    /// <summary>The peer's IP address; null if it is unknown.</summary>
    IPAddress? AddressOf(int peer);

    event Action<int>? Connected;

    /// <summary>A connection has ended, or an attempt has failed. Carries the reason, which is <see cref="TimeoutReason"/> if neither side has closed it.</summary>
    event Action<int, string>? Disconnected;

    event Action<int, byte[], int, int>? Received;

    const string TimeoutReason = "Timeout";

    /// <summary>Seconds of silence after which the other side is given up. Web sockets have their own.</summary>
    double LongestSilence { set { } }

    /// <summary>Unreliable data have arrived. The listener can change the bytes until it returns.</summary>
    event Action<int, byte[], int, int>? ReceivedOnce;
}

/// <summary>The network of a process, which creates its endpoints. To replace the real one, use <c>process.Use&lt;INetwork&gt;(network)</c>.</summary>
public interface INetwork
{
    IEndpoint Open();
}

public static class ProcessNetwork
{
    /// <summary>The process's own network, or else the real one.</summary>
    public static INetwork Network(this GameProcess process) => process.Has<INetwork>(out var network) ? network : process.The<UdpNetwork>();
}
