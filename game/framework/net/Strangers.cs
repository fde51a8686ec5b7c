namespace Tarnwick.Framework;

/// <summary>
/// Who has come to a server and isn't known to it yet. They have places of their own, and the first of them gives way to another: however many
/// knock, whoever is expected gets in.
/// </summary>
public sealed class Strangers
{
    /// <summary>So many that each has the time to say who he is, even while hundreds come and go.</summary>
    public const int Most = 256;

    readonly IEndpoint endpoint;
    readonly int most;
    readonly List<int> present = [];

    public Strangers(IEndpoint endpoint, int most = Most)
    {
        (this.endpoint, this.most) = (endpoint, most);
        endpoint.Connected += Come;
        endpoint.Disconnected += (peer, _) => present.Remove(peer);
    }

    /// <summary>He has come, or is known no more.</summary>
    public void Come(int peer)
    {
        present.Add(peer);
        if (present.Count <= most) return;
        var first = present[0];
        present.RemoveAt(0);
        endpoint.Disconnect(first);
    }

    public void Know(int peer) => present.Remove(peer);
}
