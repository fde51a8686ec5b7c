namespace Tarnwick.Match.Systems;

/// <summary>A player's connection in the course of a match.</summary>
public sealed class PlayerDisconnectInfo(string uniqId)
{
    public string UniqId { get; } = uniqId;

    /// <summary>The seconds that he may still be away.</summary>
    public float Timer { get; set; }
    public bool Connected { get; set; } = true;

    /// <summary>He is out of the game for it.</summary>
    public bool Kicked { get; set; }

    /// <summary>He died before he left.</summary>
    public bool Freeze { get; set; }
    public bool Left { get; set; }
    public int LeftDay { get; set; }
    public int ReasonId { get; set; } = -1;
    public string ReasonTitle { get; set; } = "None";
}
