namespace Tarnwick.Match.Systems;

/// <summary>A player's connection during a match.</summary>
public sealed class PlayerDisconnectInfo(string uniqId)
{
    public string UniqId { get; } = uniqId;

    /// <summary>Seconds that the player may still be away, in the whole match.</summary>
    public float Timer { get; set; }
    public bool Connected { get; set; } = true;

    /// <summary>The player has left for good, but the scenario still has to take him out of the game.</summary>
    public bool Left { get; set; }

    /// <summary>The player was taken out of the game for leaving.</summary>
    public bool Kicked { get; set; }

    /// <summary>The player left when everybody was free to go, so it doesn't count against him.</summary>
    public bool Excused { get; set; }

    /// <summary>Makes the player leave at the next second, even if he is connected or dead.</summary>
    public bool ForceDC { get; set; }

    /// <summary>The player is dead, so his time away no longer counts.</summary>
    public bool Freeze { get; set; }

    public int LeftDay { get; set; } = -1;
    public int ReasonId { get; set; } = -1;
    public string ReasonTitle { get; set; } = "None";
}

/// <summary>An entry in the history of the players' connections.</summary>
/// <param name="Status">What happened; only returns are recorded.</param>
/// <param name="OccuruptionTime">Seconds since the server started.</param>
/// <param name="OccuruptionTimeSpawn">The same in hours, minutes and seconds.</param>
/// <param name="Timer">Seconds that the player could still be away.</param>
public sealed record ConnectionStatusData(
    string UniqueId, int Day, string Status, int OccuruptionTime, string OccuruptionTimeSpawn, float Timer, bool IsNight, bool IsDead);

/// <summary>Ids of the reasons why a player has to leave, as phones and results know them.</summary>
public static class LeaveReasons
{
    public const int Moderator = 1, TimeIsUp = 4, Idle = 5;
}

/// <summary>A reason as it is told to everybody.</summary>
public sealed record KickReason(int reasonId, string reasonTitle);
