namespace Tarnwick.Services;

public sealed record LoadBalancerSettings
{
    public required int Port { get; init; }

    /// <summary>How many must wait in the random queue for a match to begin.</summary>
    public int PlayersToStart { get; init; } = 10;

    /// <summary>What the random queue plays.</summary>
    public string Setup { get; init; } = "Classic";

    /// <summary>The ids of those who may watch any match. Into one of strangers they need the match servers' pass for moderators.</summary>
    public string[] Agents { get; init; } = [];
}
