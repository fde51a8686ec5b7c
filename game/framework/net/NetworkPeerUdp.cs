namespace Tarnwick.Framework;

/// <summary>A transport's side of an endpoint.</summary>
sealed class NetworkPeerUdp(IEndpoint endpoint) : INetworkPeer
{
    public int Id => 0;

    public bool Send(int id, byte[] data)
    {
        if (!endpoint.Peers.Contains(id)) return false;
        endpoint.Send(id, data);
        return true;
    }

    public bool Send(byte[] data)
    {
        GameProcess.Current.Log.Warning("data", $"{data.Length} bytes have no connection, and aren't sent.");
        return false;
    }

    public void Tick() => endpoint.Poll();
}
