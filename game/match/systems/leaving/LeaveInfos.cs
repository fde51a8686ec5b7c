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

    /// <summary>He doesn't play: he leaves at the next second, connected or dead.</summary>
    public bool ForceDC { get; set; }

    /// <summary>He is dead: it no longer matters how long he is away.</summary>
    public bool Freeze { get; set; }

    public int LeftDay { get; set; } = -1;
    public int ReasonId { get; set; } = -1;
    public string ReasonTitle { get; set; } = "None";
}

/// <summary>A line in the history of the players' connections.</summary>
/// <param name="Status">What happened; only returns are kept.</param>
/// <param name="OccuruptionTime">The seconds since the server began.</param>
/// <param name="OccuruptionTimeSpawn">The same as hours, minutes and seconds.</param>
/// <param name="Timer">The seconds that he could still be away.</param>
public sealed record ConnectionStatusData(
    string UniqueId, int Day, string Status, int OccuruptionTime, string OccuruptionTimeSpawn, float Timer, bool IsNight, bool IsDead);

/// <summary>Why players have to leave, by the ids that phones and results know.</summary>
public static class LeaveReasons
{
    public const int Moderator = 1, TimeIsUp = 4, Idle = 5;
}

/// <summary>What everybody is told of a reason.</summary>
public sealed record KickReason(int reasonId, string reasonTitle);
