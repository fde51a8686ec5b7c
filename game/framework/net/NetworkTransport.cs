namespace Tarnwick.Framework;

/// <summary>Sends and receives a process's data. It either listens as a server or connects to one.</summary>
public interface INetworkTransport
{
    /// <summary>Null until it listens or connects.</summary>
    INetworkPeer? Peer { get; }

    /// <summary>False if the port isn't free.</summary>
    bool StartListening(ushort port);
    void StopListening();
    void Disconnect(int connectionId);

    /// <summary>True once connected; false if that fails, or if it is already connected or connecting.</summary>
    Task<bool> Connect();
    void Disconnect();
    int[] GetClients();
}

public interface INetworkTransportEvent
{
    event Action<int>? OnServerConnectedEvent;
    event Action<int>? OnServerDisconnectedEvent;

    /// <summary>Carries the number of bytes. Raised only by web sockets.</summary>
    event Action<int, int>? OnServerDataReceivedEvent;
    event Action<int, CustomDynamicDataHandler>? OnPeerSendConnectionDataEvent;
    event Action? OnClientConnectedEvent;

    /// <summary>The connection was lost or couldn't be opened.</summary>
    event Action? OnClientDisconnectedEvent;

    /// <summary>Carries the number of bytes, over UDP that of unread ones.</summary>
    event Action<int>? OnClientDataReceivedEvent;
}

public interface INetworkTransportIp
{
    string Ip { get; set; }
}

public interface INetworkTransportPort
{
    /// <summary>Only the low 16 bits are kept.</summary>
    int Port { get; set; }
}

public interface INetworkPeer
{
    /// <summary>On a phone, the connection to the server.</summary>
    int Id { get; }

    /// <summary>False for an unknown id.</summary>
    bool Send(int id, byte[] data);

    /// <summary>Sends data without naming a connection; false if this transport can't do that.</summary>
    bool Send(byte[] data);

    /// <summary>Handles everything that has arrived since the last call.</summary>
    void Tick();
}
