using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using LiteNetLib;

namespace Tarnwick.Framework;

/// <summary>A socket without threads of its own: it works while it is polled.</summary>
sealed class UdpEndpoint : IEndpoint, INetEventListener
{
    const long LongestTelling = 10 * TimeSpan.TicksPerSecond;

    /// <summary>The library's field for pieces of unfinished messages, which it keeps as long as the connection lives.</summary>
    static readonly System.Reflection.FieldInfo begun = typeof(LiteNetPeer).GetField("_holdedFragments", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>The library's method that forgets a closed connection, which it would do only seconds later.</summary>
    static readonly Action<LiteNetManager, LiteNetPeer, bool> forget = typeof(LiteNetManager)
        .GetMethod("RemovePeer", BindingFlags.Instance | BindingFlags.NonPublic, [typeof(LiteNetPeer), typeof(bool)])!
        .CreateDelegate<Action<LiteNetManager, LiteNetPeer, bool>>();

    /// <summary>The most closed connections that are kept, where hundreds come and go.</summary>
    const int MostGone = 100;

    // The library calls in the midst of its work, where an error would block a connection for good: what happens is told later.
    readonly record struct Happening(NetPeer? Peer, NetPacketReader? Data = null, bool Once = false, string? End = null);

    readonly GameProcess process;
    readonly IPAddress address;
    readonly NetManager manager;
    readonly Dictionary<int, NetPeer> peers = [];
    readonly Queue<Happening> happened = [];
    readonly Dictionary<NetPeer, long> telling = [];
    readonly Queue<NetPeer> gone = [];
    object? search;
    bool listens;
    long polled, looked;

    /// <param name="address">By which others can reach this end as a server.</param>
    public UdpEndpoint(GameProcess process, IPAddress address)
    {
        (this.process, this.address) = (process, address);
        manager = new(this) { IPv6Enabled = false };
    }

    public IReadOnlyList<int> Peers { get; private set; } = [];
    public IPAddress? AddressOf(int peer) => peers.GetValueOrDefault(peer)?.Address;

    public event Action<int>? Connected;
    public event Action<int, string>? Disconnected;
    public event Action<int, byte[], int, int>? Received;
    public event Action<int, byte[], int, int>? ReceivedOnce;

    public bool Listen(int port)
    {
        Stop();
        manager.MaxFragmentsCount = LongestDatagram.ToServer;
        return listens = manager.StartInManualMode(address, IPAddress.IPv6None, port);
    }

    public void Connect(string address, int port)
    {
        Stop();
        if (IPAddress.TryParse(address, out var known)) Call(new(known, port));
        else Search(address, port).Detach(this);
    }

    async Task Search(string name, int port)
    {
        var mine = search = new();
        IPAddress? found = null;
        try { found = (await process.Outside(() => Dns.GetHostAddressesAsync(name, AddressFamily.InterNetwork))).FirstOrDefault(); }
        catch (Exception e) when (e is SocketException or ArgumentException) { }
        if (search != mine) return;
        search = null;
        if (found is null) happened.Enqueue(new(null, End: nameof(DisconnectReason.UnknownHost)));
        else Call(new(found, port));
    }

    void Call(IPEndPoint server)
    {
        manager.MaxFragmentsCount = LongestDatagram.ToPhone;
        manager.StartInManualMode(0);
        manager.Connect(server, "");
    }

    public void Poll()
    {
        manager.PollEvents();
        while (happened.TryDequeue(out var next)) Tell(next);
        // A long frame of our own is not the silence of others.
        var passed = Math.Min((process.Now - polled) / (float)TimeSpan.TicksPerMillisecond, 1000);
        polled = process.Now;
        manager.ManualUpdate(passed);
        if (!listens || polled - looked < TimeSpan.TicksPerSecond) return;
        looked = polled;
        ShowOutTheSlow();
    }

    /// <summary>Closes connections that begin a message and never end it: its pieces would be kept for good.</summary>
    void ShowOutTheSlow()
    {
        foreach (var peer in peers.Values)
            if (begun.GetValue(peer) is ICollection { Count: 0 }) telling.Remove(peer);
            else if (!telling.TryAdd(peer, polled) && polled - telling[peer] > LongestTelling) peer.Disconnect();
    }

    void Tell(Happening next)
    {
        var (peer, data, once, end) = next;
        var id = peer?.Id ?? 0;
        var isKnown = peer is not null && peers.GetValueOrDefault(id) == peer;
        if (data is not null)
        {
            if (isKnown) (once ? ReceivedOnce : Received)?.Invoke(id, data.RawData, data.Position, data.AvailableBytes);
            data.Recycle();
        }
        else if (end is not null)
        {
            if (isKnown) Forget(id);
            Disconnected?.Invoke(id, end);
            if (listens) Clear(peer!);
        }
        else
        {
            peers[id] = peer!;
            Peers = [.. Peers, id];
            Connected?.Invoke(id);
        }
    }

    void Clear(NetPeer peer)
    {
        gone.Enqueue(peer);
        // The number may belong to another connection by now.
        if (gone.Count > MostGone && gone.Dequeue() is var first && manager.GetPeerById(first.Id) == first) forget(manager, first, true);
    }

    void Forget(int peer)
    {
        if (peers.Remove(peer, out var gone)) telling.Remove(gone);
        Peers = [.. Peers.Where(id => id != peer)];
    }

    public void Send(int peer, ReadOnlySpan<byte> datagram)
    {
        if (!peers.TryGetValue(peer, out var known)) return;
        LongestDatagram.Check(datagram.Length, listens);
        // The library has one limit for both ways.
        var received = manager.MaxFragmentsCount;
        manager.MaxFragmentsCount = LongestDatagram.ToPhone;
        known.Send(datagram, DeliveryMethod.ReliableOrdered);
        manager.MaxFragmentsCount = received;
    }

    public void SendOnce(int peer, ReadOnlySpan<byte> datagram) =>
        peers.GetValueOrDefault(peer)?.Send(datagram, DeliveryMethod.Unreliable);

    public void Disconnect(int peer)
    {
        if (peers.TryGetValue(peer, out var known))
        {
            Forget(peer);
            known.Disconnect();
        }
        else if (search is not null)
        {
            search = null;
            happened.Enqueue(new(null, End: nameof(DisconnectReason.DisconnectPeerCalled)));
        }
        else if (!listens) manager.FirstPeer?.Disconnect();
    }

    public void Stop()
    {
        manager.Stop();
        happened.Clear();
        peers.Clear();
        telling.Clear();
        gone.Clear();
        Peers = [];
        search = null;
        listens = false;
        polled = process.Now;
    }

    void INetEventListener.OnConnectionRequest(ConnectionRequest request)
    {
        if (listens) request.Accept();
        else request.RejectForce();
    }

    void INetEventListener.OnPeerConnected(NetPeer peer) => happened.Enqueue(new(peer));

    void INetEventListener.OnPeerDisconnected(NetPeer peer, DisconnectInfo info)
    {
        happened.Enqueue(new(peer, End: info.Reason.ToString()));
        if (!info.AdditionalData.IsNull) info.AdditionalData.Recycle();
    }

    void INetEventListener.OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channel, DeliveryMethod method) =>
        happened.Enqueue(new(peer, reader, Once: method == DeliveryMethod.Unreliable));

    void INetEventListener.OnNetworkError(IPEndPoint? endPoint, SocketError error) =>
        process.The<Complaints>().Write(LogKind.Warning, "Network", error);

    void INetEventListener.OnNetworkReceiveUnconnected(IPEndPoint from, NetPacketReader reader, UnconnectedMessageType type) { }
    void INetEventListener.OnNetworkLatencyUpdate(NetPeer peer, int latency) { }
}
