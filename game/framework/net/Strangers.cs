using System.Net;

namespace Tarnwick.Framework;

/// <summary>
/// Connections to a server that aren't identified yet. They have limited places, and a new one displaces the oldest, so that a flood can't keep players out.
/// </summary>
public sealed class Strangers
{
    /// <summary>Most of them from one address. High enough for each to identify itself, even if hundreds arrive each second and the server is busy.</summary>
    public const int Most = 1000;

    readonly IEndpoint endpoint;
    readonly int most;
    readonly List<(int Peer, IPAddress? From)> present = [];

    public Strangers(IEndpoint endpoint, int most = Most)
    {
        (this.endpoint, this.most) = (endpoint, most);
        endpoint.Connected += Track;
        endpoint.Disconnected += (peer, _) => MarkIdentified(peer);
    }

    /// <summary>Adds an unidentified connection.</summary>
    public void Track(int peer)
    {
        var from = endpoint.AddressOf(peer);
        present.Add((peer, from));
        // A flood only displaces connections from its own address.
        if (present.Count(other => Equals(other.From, from)) > most) CloseAt(present.FindIndex(other => Equals(other.From, from)));
        else if (present.Count > 2 * most) CloseAt(0);
    }

    void CloseAt(int place)
    {
        var peer = present[place].Peer;
        present.RemoveAt(place);
        endpoint.Disconnect(peer);
    }

    public void MarkIdentified(int peer) => present.RemoveAll(stranger => stranger.Peer == peer);
}
