using System.Net;

namespace Tarnwick.Framework;

/// <summary>
/// Who has come to a server and isn't known to it yet. They have places of their own, and the first of them gives way to another: however many
/// knock, whoever is expected gets in.
/// </summary>
public sealed class Strangers
{
    /// <summary>Of one address. So many that each has the time to say who he is, though hundreds come each second and a busy server hears them late.</summary>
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

    /// <summary>He has come, or is known no more.</summary>
    public void Come(int peer)
    {
        var from = endpoint.AddressOf(peer);
        present.Add((peer, from));
        // Whoever knocks without end takes only the places of his own address.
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
