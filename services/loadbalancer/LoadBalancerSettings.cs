using System.Security.Cryptography;

namespace Tarnwick.Services;

public sealed record LoadBalancerSettings
{
    public required int Port { get; init; }

    /// <summary>Players who must wait in the random queue for a match to begin.</summary>
    public int PlayersToStart { get; init; } = 10;

    /// <summary>
    /// The seconds after which somebody who waits alone in the random queue sits at a full table, for the regulars of the house join him
    /// one by one. 0 when none come.
    /// </summary>
    public double LongestWait { get; init; } = 15;

    /// <summary>
    /// The program that makes small files of what was said by reported players. It takes "-b KBIT --resample RATE FILE.wav" and writes
    /// FILE.ogg. Without one the recordings stay as they are.
    /// </summary>
    public string Encoder { get; init; } = "";

    /// <summary>The most matches at once. Each one's server takes some 30 MB.</summary>
    public int MostMatches { get; init; } = 20;

    /// <summary>The ids of those who may watch any match.</summary>
    public string[] Agents { get; init; } = [];

    /// <summary>The word by which match servers let watchers in. They are told it only when they watch, on their own phone.</summary>
    public string WatchManPass { get; init; } = RandomNumberGenerator.GetHexString(32);
}
