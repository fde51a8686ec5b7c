namespace Tarnwick.Match.Systems;

/// <summary>
/// Finds out whose a voice connection is. Each connection sends a random key; the player whose phone sends the same key over the match's own connection, which
/// proves him, owns it.
/// </summary>
public sealed class VoiceConnections(IEndpoint endpoint)
{
    /// <summary>Seconds after which a connection without an owner is closed.</summary>
    const double LongestSilence = 10;

    sealed class Connection
    {
        public double Since { get; } = GameProcess.Current.Time;
        public string IdentityKey { get; set; } = "";
        public string? Owner { get; set; }
    }

    readonly Strangers strangers = new(endpoint);
    readonly Dictionary<int, Connection> connections = [];
    readonly Dictionary<string, (string Word, int Peer)> owners = [];

    public void Open(int peer) => connections[peer] = new();

    public void Close(int peer) => connections.Remove(peer);

    public string? OwnerOf(int peer) => connections.GetValueOrDefault(peer)?.Owner;

    public IEnumerable<(int Peer, string Owner)> Owned
    {
        get
        {
            foreach (var (peer, connection) in connections)
                if (connection.Owner is { } owner) yield return (peer, owner);
        }
    }

    /// <summary>Takes a voice connection's key. It has only one, and no two connections share one.</summary>
    public void Hear(int peer, string word)
    {
        if (!connections.TryGetValue(peer, out var connection) || connection.IdentityKey.Length > 0 || connections.Values.Any(other => other.IdentityKey == word)) return;
        connection.IdentityKey = word;
        Match();
    }

    /// <summary>Takes the key that a player claims; his latest one counts.</summary>
    /// <param name="peer">The player's connection to the match. When it ends, so does the claim.</param>
    public void Claim(string player, string word, int peer)
    {
        owners[player] = (word, peer);
        Match();
    }

    public void Leave(int peer)
    {
        foreach (var (player, claim) in owners)
            if (claim.Peer == peer) owners.Remove(player);
        Match();
    }

    /// <summary>Closes connections that have had no owner for too long.</summary>
    public void CloseUnowned()
    {
        foreach (var (peer, connection) in connections)
            if (connection.Owner is null && GameProcess.Current.Time - connection.Since > LongestSilence) endpoint.Disconnect(peer);
    }

    void Match()
    {
        foreach (var (peer, connection) in connections)
        {
            var owner = connection.IdentityKey.Length == 0 ? null : owners.FirstOrDefault(claim => claim.Value.Word == connection.IdentityKey).Key;
            if (connection.Owner is not null && owner is null) endpoint.Disconnect(peer);
            else if (owner is not null) strangers.MarkIdentified(peer);
            connection.Owner = owner;
        }
    }
}
