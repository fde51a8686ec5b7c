namespace Tarnwick.Services;

public sealed record LoadBalancerSettings
{
    public required int Port { get; init; }

    /// <summary>Players who must wait in the random queue for a match to begin.</summary>
    public int PlayersToStart { get; init; } = 10;

    /// <summary>Seconds until a player who waits alone in the random queue has a full table, because regulars join him one by one. 0 if none come.</summary>
    public double LongestWait { get; init; } = 15;

    /// <summary>
    /// A program that compresses recordings of reported players. It is called with "-b KBIT --resample RATE FILE.wav" and writes FILE.ogg. Without one,
    /// recordings stay as they are.
    /// </summary>
    public string Encoder { get; init; } = "";

    /// <summary>Most matches at the same time. Each server takes about 30 MB.</summary>
    public int MostMatches { get; init; } = 20;

    /// <summary>Ids of the players who may watch any match.</summary>
    public string[] Agents { get; init; } = [];
}
