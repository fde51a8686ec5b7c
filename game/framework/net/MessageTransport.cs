namespace Tarnwick.Framework;

/// <summary>Sends and receives messages over an endpoint.</summary>
public abstract class MessageTransport
    : Component, INetworkTransport, INetworkTransportEvent, INetworkTransportIp, INetworkTransportPort, IUpdated
{
    IEndpoint? endpoint;
    Strangers? strangers;
    TaskCompletionSource<bool>? attempt;
    bool listens, connected;
    ushort port;

    protected MessageTransport(string ip, ushort port) => (Ip, this.port) = (ip, port);

    public string Ip { get; set; }

    public int Port
    {
        get => port;
        set => port = (ushort)value;
    }

    /// <summary>Most unidentified connections to a server.</summary>
    public int MostUnidentified { get; set; } = Strangers.Most;

    public INetworkPeer? Peer { get; private set; }

    /// <summary>The endpoint for the message manager.</summary>
    public IEndpoint NetManager => endpoint ??= Open();

    public event Action<int>? OnServerConnectedEvent;
    public event Action<int>? OnServerDisconnectedEvent;

    /// <summary>A phone doesn't answer any more. The event for the end of its connection follows.</summary>
    public event Action<int>? OnServerLostEvent;
    public event Action? OnClientConnectedEvent;
    public event Action? OnClientDisconnectedEvent;
    public event Action<int>? OnClientDataReceivedEvent;
    public event Action<int, int>? OnServerDataReceivedEvent;

    // A phone's data comes as an ordinary message, which goes directly to its receiver.
    event Action<int, CustomDynamicDataHandler>? INetworkTransportEvent.OnPeerSendConnectionDataEvent { add { } remove { } }

    /// <summary>Whether a server announces what it received, and a client counts all bytes, not only unread ones.</summary>
    protected virtual bool CountsData => false;

    /// <summary>Creates the endpoint.</summary>
    protected abstract IEndpoint CreateEndpoint();

    IEndpoint Open()
    {
        var opened = CreateEndpoint();
        strangers = new(opened, MostUnidentified);
        opened.Connected += Connected;
        opened.Disconnected += Disconnected;
        opened.Received += Received;
        return opened;
    }

    public bool StartListening(ushort port)
    {
        Begin(asServer: true);
        this.port = port;
        if (NetManager.Listen(port)) return true;
        Process.Log.Error("Can't Listen", $"Port {port} can't be opened.");
        return false;
    }

    public void StopListening()
    {
        endpoint?.Stop();
        Settle(false)?.SetResult(false);
    }

    public Task<bool> Connect()
    {
        if (connected || attempt is not null) return Task.FromResult(false);
        Begin(asServer: false);
        var mine = attempt = new();
        try { NetManager.Connect(Ip, port); }
        catch (Exception e)
        {
            Process.Log.Error($"Can't Connect to {Ip}:{port}", e);
            Settle(false)?.SetResult(false);
        }
        return mine.Task;
    }

    public Task<bool> Connect(string ip, int port)
    {
        (Ip, Port) = (ip, port);
        return Connect();
    }

    void Begin(bool asServer)
    {
        Settle(false)?.SetResult(false);
        listens = asServer;
        Peer = new NetworkPeerUdp(NetManager);
    }

    /// <summary>Ends the state of connecting; returns the attempt that waits for its result.</summary>
    TaskCompletionSource<bool>? Settle(bool isConnected)
    {
        var waiting = attempt;
        (attempt, connected) = (null, isConnected);
        return waiting;
    }

    /// <summary>Marks a connection as identified, so that it isn't closed in favour of new ones.</summary>
    public void MarkIdentified(int connectionId) => strangers?.MarkIdentified(connectionId);

    /// <summary>Marks a connection as unidentified again, because its player has connected anew.</summary>
    public void MarkUnidentified(int connectionId) => strangers?.Track(connectionId);

    public void Disconnect(int connectionId) => endpoint?.Disconnect(connectionId);

    public void Disconnect()
    {
        foreach (var peer in GetClients()) Disconnect(peer);
        if (attempt is not null) Disconnect(0);
        connected = false;
    }

    public int[] GetClients() => endpoint is null ? [] : [.. endpoint.Peers];

    void IUpdated.Update() => Peer?.Tick();

    protected override void OnDestroyed() => StopListening();

    // Called through the process, so that one listener's error is logged and the others are still called.

    void Connected(int peer)
    {
        if (listens)
        {
            Process.Run(() => OnServerConnectedEvent?.Invoke(peer));
            return;
        }
        var waiting = Settle(true);
        Process.Log.Info("User Connected", $"{Ip}:{port}");
        Process.Run(() => OnClientConnectedEvent?.Invoke());
        waiting?.SetResult(true);
    }

    void Disconnected(int peer, string reason)
    {
        if (listens)
        {
            if (reason == IEndpoint.TimeoutReason) Process.Run(() => OnServerLostEvent?.Invoke(peer));
            Process.Run(() => OnServerDisconnectedEvent?.Invoke(peer));
            return;
        }
        var waiting = Settle(false);
        Process.Log.Info("User Disconnected", reason);
        Process.Run(() => OnClientDisconnectedEvent?.Invoke());
        waiting?.SetResult(false);
    }

    void Received(int peer, byte[] bytes, int start, int length)
    {
        var wire = Wire.Reader(bytes, start, length);
        MessageManager.ReadAllOfPackets(wire, peer, listens ? Direction.ToServer : Direction.ToPhone);
        if (!listens) Process.Run(() => OnClientDataReceivedEvent?.Invoke(CountsData ? length : wire.Left));
        else if (CountsData) Process.Run(() => OnServerDataReceivedEvent?.Invoke(peer, length));
    }
}
