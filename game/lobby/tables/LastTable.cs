namespace Tarnwick.Lobby;

/// <summary>The friends' table from which the player went to a match, for whoever wants to play on with the same friends.</summary>
public sealed class LastTable
{
    public FriendsTable? Table { get; set; }
}
