namespace Tarnwick.Lobby;

/// <summary>The friends' table from which the player went to a match, so that he can play again with the same friends.</summary>
public sealed class LastTable
{
    public FriendsTable? Table { get; set; }
}
