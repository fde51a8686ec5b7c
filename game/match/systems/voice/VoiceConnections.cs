namespace Tarnwick.Match.Systems;

/// <summary>
/// Knows whose the voice connections are. Each brings a word that only its phone knows; the player whose phone says the same word over
/// the match's own connection, which proves him, has it.
/// </summary>
public sealed class VoiceConnections(IEndpoint endpoint)
{
    /// <summary>Seconds in which a connection must have an owner.</summary>
    const double LongestSilence = 10;

    sealed class Connection
    {
        public double Since { get; } = GameProcess.Current.Time;
        public string Word { get; set; } = "";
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

    /// <summary>A voice connection says its word, which is good for one.</summary>
    public void Hear(int peer, string word)
    {
        if (!connections.TryGetValue(peer, out var connection) || connection.Word.Length > 0 || connections.Values.Any(other => other.Word == word)) return;
        connection.Word = word;
        Match();
    }

    /// <summary>A player says which word is his; the newest counts.</summary>
    /// <param name="peer">His connection to the match, with whose end this ends too.</param>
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

    /// <summary>Ends the connections that have been nobody's for too long.</summary>
    public void ShowOutStrangers()
    {
        foreach (var (peer, connection) in connections)
            if (connection.Owner is null && GameProcess.Current.Time - connection.Since > LongestSilence) endpoint.Disconnect(peer);
    }

    void Match()
    {
        foreach (var (peer, connection) in connections)
        {
            var owner = connection.Word.Length == 0 ? null : owners.FirstOrDefault(claim => claim.Value.Word == connection.Word).Key;
            if (connection.Owner is not null && owner is null) endpoint.Disconnect(peer);
            else if (owner is not null) strangers.Know(peer);
            connection.Owner = owner;
        }
    }
}
