namespace Tarnwick.Match.Systems;

/// <summary>A player's connection in the course of a match.</summary>
public sealed class PlayerDisconnectInfo(string uniqId)
{
    public string UniqId { get; } = uniqId;

    /// <summary>The seconds that he may still be away, in the whole match.</summary>
    public float Timer { get; set; }
    public bool Connected { get; set; } = true;

    /// <summary>He has left for good. The scenario has yet to take him out of the game.</summary>
    public bool Left { get; set; }

    /// <summary>He is out of the game for it.</summary>
    public bool Kicked { get; set; }

    /// <summary>He went when everybody was free to go. It is not held against him.</summary>
    public bool Excused { get; set; }

    /// <summary>He is dead: it no longer matters how long he is away.</summary>
    public bool Freeze { get; set; }

    public int LeftDay { get; set; } = -1;
    public int ReasonId { get; set; } = -1;
    public string ReasonTitle { get; set; } = "None";
}

/// <summary>Why players have to leave, by the ids that phones and results know.</summary>
public static class LeaveReasons
{
    public const int Moderator = 1, TimeIsUp = 4, Idle = 5;
}

/// <summary>What everybody is told of a reason.</summary>
public sealed record KickReason(int reasonId, string reasonTitle);
