using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using LiteNetLib;

namespace Tarnwick.Framework;

/// <summary>A UDP socket without threads of its own: it only works when polled.</summary>
sealed class UdpEndpoint : IEndpoint, INetEventListener
{
    const long MessageTimeout = 10 * TimeSpan.TicksPerSecond;

    /// <summary>The library's field with the parts of unfinished messages, which it keeps as long as the connection exists.</summary>
    static readonly System.Reflection.FieldInfo begun = typeof(LiteNetPeer).GetField("_holdedFragments", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>The library's method that removes a closed connection, which it would otherwise do seconds later.</summary>
    static readonly Action<LiteNetManager, LiteNetPeer, bool> forget = typeof(LiteNetManager)
        .GetMethod("RemovePeer", BindingFlags.Instance | BindingFlags.NonPublic, [typeof(LiteNetPeer), typeof(bool)])!
        .CreateDelegate<Action<LiteNetManager, LiteNetPeer, bool>>();

    /// <summary>Most closed connections to keep, in case hundreds come and go.</summary>
    const int MostClosed = 100;

    /// <summary>Most connections that haven't proved their address yet, and the time that they have.</summary>
    const int MostUnproven = 2000;
    const long ProofTimeout = 5 * TimeSpan.TicksPerSecond;

    /// <summary>With fewer of them an address isn't busy: friends may share a router.</summary>
    const int ManyUnproven = 100;

    // The library raises its events during its own work, where an error would block a connection for ever. So they are stored and raised later.
    readonly record struct Happening(NetPeer? Peer, NetPacketReader? Data = null, bool Once = false, string? End = null);

    readonly GameProcess process;
    readonly IPAddress address;
    readonly NetManager manager;
    readonly Dictionary<int, NetPeer> peers = [];
    readonly Queue<Happening> happened = [];
    readonly Dictionary<NetPeer, long> unfinishedSince = [];
    readonly Queue<NetPeer> closedPeers = [];
    readonly List<(NetPeer Peer, long Since)> unproven = [];
    object? search;
    bool listens;
    long lastPoll, lastCheck;

    /// <summary>Ticks in which the other side could be heard. A long frame of this process must not count as its silence.</summary>
    long heardFor;

    /// <param name="address">Address at which others can reach this endpoint as a server.</param>
    public UdpEndpoint(GameProcess process, IPAddress address)
    {
        (this.process, this.address) = (process, address);
        var proof = new AddressProof();
        proof.Proven += peer => happened.Enqueue(new((NetPeer)peer));
        manager = new(this, proof) { IPv6Enabled = false };
    }

    public IReadOnlyList<int> Peers { get; private set; } = [];
    public IPAddress? AddressOf(int peer) => peers.GetValueOrDefault(peer)?.Address;
    public double LongestSilence { set => manager.DisconnectTimeout = (int)(value * 1000); }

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
        ForgetUnproven();
        while (happened.TryDequeue(out var next)) Tell(next);
        var passed = Math.Min(process.Now - lastPoll, TimeSpan.TicksPerSecond);
        lastPoll = process.Now;
        heardFor += passed;
        manager.ManualUpdate(passed / (float)TimeSpan.TicksPerMillisecond);
        if (!listens || lastPoll - lastCheck < TimeSpan.TicksPerSecond) return;
        lastCheck = lastPoll;
        CloseSlowSenders();
    }

    void ForgetUnproven()
    {
        if (unproven.Count == 0) return;
        unproven.RemoveAll(static call => AddressProof.IsProven(call.Peer));
        Refuse(unproven.TakeWhile(call => heardFor - call.Since > ProofTimeout));
        if (unproven.Count <= MostUnproven) return;
        // The oldest make room for new ones, first those from the busiest address, so that a single machine can't keep the others out.
        var calls = unproven.CountBy(static call => call.Peer.Address).ToDictionary();
        Refuse(unproven.OrderByDescending(call => calls[call.Peer.Address] / ManyUnproven).Take(unproven.Count - MostUnproven));
    }

    void Refuse(IEnumerable<(NetPeer Peer, long)> calls)
    {
        var refused = calls.ToHashSet();
        unproven.RemoveAll(refused.Contains);
        // Without a word: it could reach somebody who has never called.
        foreach (var (peer, _) in refused) manager.DisconnectPeerForce(peer);
    }

    /// <summary>Closes connections that start messages without ever completing them, because their parts would be kept for ever.</summary>
    void CloseSlowSenders()
    {
        foreach (var peer in peers.Values)
            if (begun.GetValue(peer) is ICollection { Count: 0 }) unfinishedSince.Remove(peer);
            else if (!unfinishedSince.TryAdd(peer, lastPoll) && lastPoll - unfinishedSince[peer] > MessageTimeout) peer.Disconnect();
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
            if (peer is null || AddressProof.IsProven(peer)) Disconnected?.Invoke(id, end);
            if (listens) RemoveOldest(peer!);
        }
        else
        {
            peers[id] = peer!;
            Peers = [.. Peers, id];
            Connected?.Invoke(id);
        }
    }

    void RemoveOldest(NetPeer peer)
    {
        closedPeers.Enqueue(peer);
        // The number may have been reused by now.
        if (closedPeers.Count > MostClosed && closedPeers.Dequeue() is var first && manager.GetPeerById(first.Id) == first) forget(manager, first, true);
    }

    void Forget(int peer)
    {
        if (peers.Remove(peer, out var closedPeer)) unfinishedSince.Remove(closedPeer);
        Peers = [.. Peers.Where(id => id != peer)];
    }

    public void Send(int peer, ReadOnlySpan<byte> datagram)
    {
        if (!peers.TryGetValue(peer, out var known)) return;
        LongestDatagram.Check(datagram.Length, listens);
        // The library has only one limit for sending and receiving.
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
        unfinishedSince.Clear();
        closedPeers.Clear();
        unproven.Clear();
        Peers = [];
        search = null;
        listens = false;
        lastPoll = process.Now;
    }

    void INetEventListener.OnConnectionRequest(ConnectionRequest request)
    {
        if (listens) request.Accept();
        else request.RejectForce();
    }

    void INetEventListener.OnPeerConnected(NetPeer peer)
    {
        if (!listens)
        {
            happened.Enqueue(new(peer));
            return;
        }
        unproven.Add((peer, heardFor));
        AddressProof.Ask(manager, peer);
    }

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
