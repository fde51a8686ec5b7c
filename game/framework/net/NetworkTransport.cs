namespace Tarnwick.Framework;

/// <summary>Carries a process's messages. It listens as a server, or connects to one.</summary>
public interface INetworkTransport
{
    /// <summary>None before it listens or connects.</summary>
    INetworkPeer? Peer { get; }

    /// <summary>False when the port can't be had.</summary>
    bool StartListening(ushort port);
    void StopListening();
    void Disconnect(int connectionId);

    /// <summary>True once connected; false when that fails, or when it is connected or connecting already.</summary>
    Task<bool> Connect();
    void Disconnect();
    int[] GetClients();
}

public interface INetworkTransportEvent
{
    event Action<int>? OnServerConnectedEvent;
    event Action<int>? OnServerDisconnectedEvent;

    /// <summary>With the number of bytes.</summary>
    event Action<int, int>? OnServerDataReceivedEvent;
    event Action<int, CustomDynamicDataHandler>? OnPeerSendConnectionDataEvent;
    event Action? OnClientConnectedEvent;

    /// <summary>The connection was lost, or could not be made.</summary>
    event Action? OnClientDisconnectedEvent;

    /// <summary>With the number of bytes that nobody read.</summary>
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

    /// <summary>False when nobody has this id.</summary>
    bool Send(int id, byte[] data);

    /// <summary>Sends without naming a connection, where the transport can do that; false when it can't.</summary>
    bool Send(byte[] data);

    /// <summary>Handles everything that arrived since the last time.</summary>
    void Tick();
}
