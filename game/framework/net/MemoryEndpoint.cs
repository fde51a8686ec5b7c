using System.Net;

namespace Tarnwick.Framework;

/// <summary>An endpoint of the network in memory. Its delays and the order of its events are like those of the real one.</summary>
sealed class MemoryEndpoint(MemoryNetwork network, GameProcess process) : IEndpoint
{
    const int Calls = 11;
    const long BetweenCalls = TimeSpan.TicksPerSecond / 2;
    const long LongestSilence = 5 * TimeSpan.TicksPerSecond;

    readonly Queue<(Half From, long Due)> calls = [];
    readonly Queue<int> freeIds = [];
    Half[] halves = [];
    int port, called, nextId;
    bool listens;
    long nextCall, polled, sentOnce;

    public GameProcess Process => process;

    public IReadOnlyList<int> Peers { get; private set; } = [];
    public IPAddress? AddressOf(int peer) => null;

    public event Action<int>? Connected;
    public event Action<int, string>? Disconnected;
    public event Action<int, byte[], int, int>? Received;
    public event Action<int, byte[], int, int>? ReceivedOnce;

    /// <summary>One side of a connection, or an attempt to connect.</summary>
    sealed class Half(MemoryEndpoint owner, int id)
    {
        public MemoryEndpoint Owner => owner;
        public int Id => id;
        public Half? Other { get; set; }

        /// <summary>Time at which the caller learns that it was accepted.</summary>
        public long Accepted { get; set; }
        public bool IsOpen { get; set; }
        public long Heard { get; set; }
        public List<byte[]> Unsent { get; } = [];
        public Queue<(byte[] Bytes, long Due)> Arriving { get; } = [];
        public long LastArrival { get; set; }

        /// <summary>Unreliable datagrams by their time of arrival, then by the order of sending.</summary>
        public PriorityQueue<byte[], (long Due, long Count)> Passing { get; } = new();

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
        (this.port, called) = (port, 0);
        halves = [new(this, nextId++)];
        Call(halves[0]);
    }

    public void Poll()
    {
        polled = network.Now;
        while (calls.TryPeek(out var call) && call.Due <= polled) Answer(calls.Dequeue().From);
        foreach (var half in halves)
            if (halves.Contains(half)) Attend(half);
        foreach (var half in halves) Post(half);
    }

    void Call(Half half)
    {
        called++;
        nextCall = network.Now + BetweenCalls;
        if (network.At(port) is { } listener && network.Joins(process, listener.Process)) listener.calls.Enqueue((half, network.Arrival()));
    }

    void Answer(Half caller)
    {
        if (caller is not { Other: null, End: null } || !network.Joins(process, caller.Owner.Process)) return;
        var half = new Half(this, freeIds.TryDequeue(out var free) ? free : nextId++) { Other = caller };
        (caller.Other, caller.Accepted) = (half, network.Arrival());
        halves = [.. halves, half];
        Open(half);
    }

    void Open(Half half)
    {
        (half.IsOpen, half.Heard) = (true, polled);
        Peers = [.. Peers, half.Id];
        Connected?.Invoke(half.Id);
    }

    void Attend(Half half)
    {
        var isJoined = half.Other is { } other && network.Joins(process, other.Owner.Process);
        if (isJoined && half is { IsOpen: false, End: null } && half.Accepted <= polled) Open(half);
        if (isJoined) Hear(half, half.Other!);
        else half.Passing.Clear();
        if (half.IsOpen && polled - half.Heard > LongestSilence) Close(half, IEndpoint.Silence);
        if (half is { IsOpen: false, End: null } && polled >= nextCall)
        {
            if (called == Calls) Close(half, "ConnectionFailed");
            else Call(half);
        }
        if (half.End is not { } reason || !halves.Contains(half)) return;
        halves = [.. halves.Where(h => h != half)];
        freeIds.Enqueue(half.Id);
        Disconnected?.Invoke(half.Id, reason);
    }

    void Hear(Half half, Half other)
    {
        half.Heard = Math.Max(half.Heard, other.Owner.polled);
        while (half.IsOpen && half.Arriving.TryPeek(out var next) && next.Due <= polled)
        {
            half.Arriving.Dequeue();
            Received?.Invoke(half.Id, next.Bytes, 0, next.Bytes.Length);
        }
        while (half.IsOpen && half.Passing.TryPeek(out var bytes, out var at) && at.Due <= polled)
        {
            half.Passing.Dequeue();
            ReceivedOnce?.Invoke(half.Id, bytes, 0, bytes.Length);
        }
        if (half.IsOpen && other.End is not null && other.EndArrival <= polled) Close(half, "RemoteConnectionClose");
    }

    void Post(Half half)
    {
        foreach (var datagram in half.Unsent)
        {
            half.LastArrival = Math.Max(half.LastArrival, network.Arrival());
            half.Other!.Arriving.Enqueue((datagram, half.LastArrival));
        }
        half.Unsent.Clear();
    }

    void Close(Half half, string reason)
    {
        (half.IsOpen, half.End, half.EndArrival) = (false, reason, network.Arrival());
        half.Unsent.Clear();
        Peers = [.. Peers.Where(id => id != half.Id)];
        // Data held back by a cut connection are only delivered later if it still exists.
        if (half.Other is { } other && !network.Joins(process, other.Owner.Process)) other.Arriving.Clear();
    }

    public void Send(int peer, ReadOnlySpan<byte> datagram)
    {
        if (Array.Find(halves, half => half.Id == peer) is not { IsOpen: true, Other: { } other } known) return;
        LongestDatagram.Check(datagram.Length, listens);
        var bytes = datagram.ToArray();
        known.Unsent.Add(bytes);
        network.Sent.Raise(new(process, other.Owner.Process, bytes));
    }

    public void SendOnce(int peer, ReadOnlySpan<byte> datagram)
    {
        if (Array.Find(halves, half => half.Id == peer) is not { IsOpen: true, Other: { } other }) return;
        var bytes = datagram.ToArray();
        network.SentOnce.Raise(new(process, other.Owner.Process, bytes));
        if (network.Joins(process, other.Owner.Process) && !network.Loses()) other.Passing.Enqueue(bytes, (network.Arrival(), sentOnce++));
    }

    public void Disconnect(int peer)
    {
        if (Array.Find(halves, half => half.Id == peer) is { End: null } known) Close(known, "DisconnectPeerCalled");
    }

    public void Stop()
    {
        foreach (var half in halves)
            if (half.End is null) Close(half, "DisconnectPeerCalled");
        network.Leave(this);
        listens = false;
        halves = [];
        calls.Clear();
        freeIds.Clear();
        nextId = 0;
    }
}
