using System.Net;

namespace Tarnwick.Framework;

/// <summary>An endpoint of the network in memory. Its delays and the order of its events are like those of the real one.</summary>
sealed class MemoryEndpoint(MemoryNetwork network, GameProcess process) : IEndpoint
{
    const int ConnectionAttempts = 11;
    const long RetryInterval = TimeSpan.TicksPerSecond / 2;

    readonly Queue<(Link From, long Due)> calls = [];
    readonly Queue<int> freeIds = [];
    Link[] links = [];
    int port, attempts, nextId;
    bool listens;
    long nextCall, lastPoll, sentOnce;

    public GameProcess Process => process;

    public IReadOnlyList<int> Peers { get; private set; } = [];
    public double LongestSilence { private get; set; } = 5;
    public IPAddress? AddressOf(int peer) =>
        Array.Find(links, link => link.Id == peer)?.Other is { } other ? network.Addresses.GetValueOrDefault(other.Owner.Process) : null;

    public event Action<int>? Connected;
    public event Action<int, string>? Disconnected;
    public event Action<int, byte[], int, int>? Received;
    public event Action<int, byte[], int, int>? ReceivedOnce;

    /// <summary>This endpoint's side of a connection, or its attempt to connect.</summary>
    sealed class Link(MemoryEndpoint owner, int id)
    {
        public MemoryEndpoint Owner => owner;
        public int Id => id;
        public Link? Other { get; set; }

        /// <summary>Time at which the caller learns that it was accepted.</summary>
        public long Accepted { get; set; }
        public bool IsOpen { get; set; }
        public long Heard { get; set; }
        public List<byte[]> Unsent { get; } = [];
        public Queue<(byte[] Bytes, long Due)> Arriving { get; } = [];
        public long LastArrival { get; set; }

        /// <summary>Unreliable datagrams by their time of arrival, then by the order of sending.</summary>
        public PriorityQueue<byte[], (long Due, long Count)> ArrivingUnreliable { get; } = new();

        /// <summary>Why the connection has ended, and when the other side learns of it.</summary>
        public string? End { get; set; }
        public long EndArrival { get; set; }
    }

    public bool Listen(int port)
    {
        Stop();
        listens = true;
        return network.Take(port, this);
    }

    public void Connect(string address, int port)
    {
        Stop();
        (this.port, attempts) = (port, 0);
        links = [new(this, nextId++)];
        TryConnect(links[0]);
    }

    public void Poll()
    {
        lastPoll = network.Now;
        while (calls.TryPeek(out var call) && call.Due <= lastPoll) Answer(calls.Dequeue().From);
        foreach (var link in links)
            if (links.Contains(link)) Update(link);
        foreach (var link in links) Post(link);
    }

    void TryConnect(Link link)
    {
        attempts++;
        nextCall = network.Now + RetryInterval;
        if (network.At(port) is { } listener && network.Joins(process, listener.Process)) listener.calls.Enqueue((link, network.Arrival()));
    }

    void Answer(Link caller)
    {
        if (caller is not { Other: null, End: null } || !network.Joins(process, caller.Owner.Process)) return;
        var link = new Link(this, freeIds.TryDequeue(out var free) ? free : nextId++) { Other = caller };
        (caller.Other, caller.Accepted) = (link, network.Arrival());
        links = [.. links, link];
        Open(link);
    }

    void Open(Link link)
    {
        (link.IsOpen, link.Heard) = (true, lastPoll);
        Peers = [.. Peers, link.Id];
        Connected?.Invoke(link.Id);
    }

    void Update(Link link)
    {
        var isJoined = link.Other is { } other && network.Joins(process, other.Owner.Process);
        if (isJoined && link is { IsOpen: false, End: null } && link.Accepted <= lastPoll) Open(link);
        if (isJoined) Receive(link, link.Other!);
        else link.ArrivingUnreliable.Clear();
        if (link.IsOpen && lastPoll - link.Heard > LongestSilence * TimeSpan.TicksPerSecond) Close(link, IEndpoint.TimeoutReason);
        if (link is { IsOpen: false, End: null } && lastPoll >= nextCall)
        {
            if (attempts == ConnectionAttempts) Close(link, "ConnectionFailed");
            else TryConnect(link);
        }
        if (link.End is not { } reason || !links.Contains(link)) return;
        links = [.. links.Where(h => h != link)];
        freeIds.Enqueue(link.Id);
        Disconnected?.Invoke(link.Id, reason);
    }

    void Receive(Link link, Link other)
    {
        link.Heard = Math.Max(link.Heard, other.Owner.lastPoll);
        while (link.IsOpen && link.Arriving.TryPeek(out var next) && next.Due <= lastPoll)
        {
            link.Arriving.Dequeue();
            Received?.Invoke(link.Id, next.Bytes, 0, next.Bytes.Length);
        }
        while (link.IsOpen && link.ArrivingUnreliable.TryPeek(out var bytes, out var at) && at.Due <= lastPoll)
        {
            link.ArrivingUnreliable.Dequeue();
            ReceivedOnce?.Invoke(link.Id, bytes, 0, bytes.Length);
        }
        if (link.IsOpen && other.End is not null && other.EndArrival <= lastPoll) Close(link, "RemoteConnectionClose");
    }

    void Post(Link link)
    {
        foreach (var datagram in link.Unsent)
        {
            link.LastArrival = Math.Max(link.LastArrival, network.Arrival());
            link.Other!.Arriving.Enqueue((datagram, link.LastArrival));
        }
        link.Unsent.Clear();
    }

    void Close(Link link, string reason)
    {
        (link.IsOpen, link.End, link.EndArrival) = (false, reason, network.Arrival());
        link.Unsent.Clear();
        Peers = [.. Peers.Where(id => id != link.Id)];
        // Data held back by a cut connection are only delivered later if it still exists.
        if (link.Other is { } other && !network.Joins(process, other.Owner.Process)) other.Arriving.Clear();
    }

    public void Send(int peer, ReadOnlySpan<byte> datagram)
    {
        if (Array.Find(links, link => link.Id == peer) is not { IsOpen: true, Other: { } other } known) return;
        LongestDatagram.Check(datagram.Length, listens);
        var bytes = datagram.ToArray();
        known.Unsent.Add(bytes);
        network.Sent.Raise(new(process, other.Owner.Process, bytes));
    }

    public void SendOnce(int peer, ReadOnlySpan<byte> datagram)
    {
        if (Array.Find(links, link => link.Id == peer) is not { IsOpen: true, Other: { } other }) return;
        var bytes = datagram.ToArray();
        network.SentOnce.Raise(new(process, other.Owner.Process, bytes));
        if (network.Joins(process, other.Owner.Process) && !network.IsLost()) other.ArrivingUnreliable.Enqueue(bytes, (network.Arrival(), sentOnce++));
    }

    public void Disconnect(int peer)
    {
        if (Array.Find(links, link => link.Id == peer) is { End: null } known) Close(known, "DisconnectPeerCalled");
    }

    public void Stop()
    {
        foreach (var link in links)
            if (link.End is null) Close(link, "DisconnectPeerCalled");
        network.Leave(this);
        listens = false;
        links = [];
        calls.Clear();
        freeIds.Clear();
        nextId = 0;
    }
}
