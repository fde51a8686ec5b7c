using System.Net;

namespace Tarnwick.Tests.Framework;

public class StrangersTests
{
    /// <summary>Gives each peer its own address, except those from one machine.</summary>
    sealed class Door : IEndpoint
    {
        public List<int> Here { get; } = [];

        public void Come(int peer)
        {
            Here.Add(peer);
            Connected?.Invoke(peer);
        }

        public void Disconnect(int peer) => Here.Remove(peer);
        public IPAddress? AddressOf(int peer) => new(peer >= 100 ? 1 : peer + 1);

        public IReadOnlyList<int> Peers => Here;
        public event Action<int>? Connected;
        public event Action<int, string>? Disconnected { add { } remove { } }
        public event Action<int, byte[], int, int>? Received { add { } remove { } }
        public event Action<int, byte[], int, int>? ReceivedOnce { add { } remove { } }
        public bool Listen(int port) => true;
        public void Connect(string address, int port) { }
        public void Poll() { }
        public void Send(int peer, ReadOnlySpan<byte> datagram) { }
        public void SendOnce(int peer, ReadOnlySpan<byte> datagram) { }
        public void Stop() { }
    }

    [Fact]
    public void OneAddressWithManyConnectionsDisplacesNobodyElse()
    {
        var door = new Door();
        var strangers = new Strangers(door, most: 2);
        foreach (var peer in (int[])[1, 100, 101, 102, 103, 104]) door.Come(peer);
        Assert.Equal([1, 103, 104], door.Here);

        // Among peers from different addresses, the first that hasn't said who he is must go.
        strangers.MarkIdentified(1);
        foreach (var peer in (int[])[2, 3, 4]) door.Come(peer);
        Assert.Equal([1, 104, 2, 3, 4], door.Here);
    }
}
