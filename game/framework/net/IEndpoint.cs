namespace Tarnwick.Framework;

/// <summary>One end of a reliable, ordered datagram network: the real one, or the one in memory that tests use.</summary>
public interface IEndpoint
{
    /// <summary>Opens a port for others to connect to; false when it can't be had.</summary>
    bool Listen(int port);

    /// <summary>Begins to connect; the events tell how it ends.</summary>
    void Connect(string address, int port);

    /// <summary>Raises the events of everything that happened since the last call.</summary>
    void Poll();

    void Send(int peer, ReadOnlySpan<byte> datagram);

    /// <summary>Queued datagrams are lost with the connection: whoever must say a last thing lets the other side close.</summary>
    void Disconnect(int peer);

    void Stop();

    IReadOnlyList<int> Peers { get; }

    event Action<int> Connected;

    /// <summary>A connection has ended, or an attempt has failed; with the reason.</summary>
    event Action<int, string> Disconnected;

    event Action<int, byte[], int, int> Received;
}

/// <summary>The network that a process reaches; it gives each transport its end.</summary>
public interface INetwork
{
    IEndpoint Open();
}
