using System.Net;

namespace Tarnwick.Framework;

/// <summary>
/// Unknown connections to a server. They have places of their own, and the oldest gives way to a new one: however many knock, expected players get in.
/// </summary>
public sealed class Strangers
{
    /// <summary>
    /// The most strangers of one address: enough for each to introduce himself, though hundreds come each second and a busy server hears them late.
    /// </summary>
    public const int Most = 1000;

    readonly IEndpoint endpoint;
    readonly int most;
    readonly List<(int Peer, IPAddress? From)> present = [];

    public Strangers(IEndpoint endpoint, int most = Most)
    {
        (this.endpoint, this.most) = (endpoint, most);
        endpoint.Connected += Come;
        endpoint.Disconnected += (peer, _) => Know(peer);
    }

    /// <summary>Adds a connection to the strangers.</summary>
    public void Come(int peer)
    {
        var from = endpoint.AddressOf(peer);
        present.Add((peer, from));
        // A flood takes only the places of its own address.
        if (present.Count(other => Equals(other.From, from)) > most) ShowOut(present.FindIndex(other => Equals(other.From, from)));
        else if (present.Count > 2 * most) ShowOut(0);
    }

    void ShowOut(int place)
    {
        var peer = present[place].Peer;
        present.RemoveAt(place);
        endpoint.Disconnect(peer);
    }

    public void Know(int peer) => present.RemoveAll(stranger => stranger.Peer == peer);
}
