using System.Net;

namespace Tarnwick.Framework;

/// <summary>An endpoint on two networks. Peers of the first have even ids, those of the second odd ones. Outgoing connections use the first.</summary>
sealed class TwinEndpoint : IEndpoint
{
    readonly IEndpoint[] ends;

    public TwinEndpoint(IEndpoint first, IEndpoint second)
    {
        ends = [first, second];
        foreach (var (which, end) in ends.Index())
        {
            int Id(int peer) => peer * 2 + which;
            end.Connected += peer =>
            {
                Peers = [.. Peers, Id(peer)];
                Connected?.Invoke(Id(peer));
            };
            end.Disconnected += (peer, why) =>
            {
                Forget(Id(peer));
                Disconnected?.Invoke(Id(peer), why);
            };
            end.Received += (peer, bytes, start, length) => Received?.Invoke(Id(peer), bytes, start, length);
            end.ReceivedOnce += (peer, bytes, start, length) => ReceivedOnce?.Invoke(Id(peer), bytes, start, length);
        }
    }

    public IReadOnlyList<int> Peers { get; private set; } = [];
    public IPAddress? AddressOf(int peer) => ends[peer & 1].AddressOf(peer >> 1);

    public double LongestSilence
    {
        set
        {
            foreach (var end in ends) end.LongestSilence = value;
        }
    }

    public event Action<int>? Connected;
    public event Action<int, string>? Disconnected;
    public event Action<int, byte[], int, int>? Received;
    public event Action<int, byte[], int, int>? ReceivedOnce;

    void Forget(int peer)
    {
        if (Peers.Contains(peer)) Peers = [.. Peers.Where(id => id != peer)];
    }

    public bool Listen(int port)
    {
        Stop();
        return Array.TrueForAll(ends, end => end.Listen(port));
    }

    public void Connect(string address, int port)
    {
        Stop();
        ends[0].Connect(address, port);
    }

    public void Poll()
    {
        foreach (var end in ends) end.Poll();
    }

    public void Send(int peer, ReadOnlySpan<byte> datagram) => ends[peer & 1].Send(peer >> 1, datagram);
    public void SendOnce(int peer, ReadOnlySpan<byte> datagram) => ends[peer & 1].SendOnce(peer >> 1, datagram);

    public void Disconnect(int peer)
    {
        ends[peer & 1].Disconnect(peer >> 1);
        Forget(peer);
    }

    public void Stop()
    {
        foreach (var end in ends) end.Stop();
        Peers = [];
    }
}
