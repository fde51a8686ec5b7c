namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads the player's results of a season. No backend has them yet.</summary>
    public static Task<VellGetPlayerRoundDetailCallback> GetOwnPlayerRoundDetail(int roundNumber) => GetOtherPlayerRoundDetail(UniqueId, roundNumber);
    public static Task<VellGetPlayerRoundDetailCallback> GetOtherPlayerRoundDetail(string uniqueId, int roundNumber) =>
        Ask(new VellGetPlayerRoundDetail(uniqueId, roundNumber));
}

/// <summary>A season with a player's results.</summary>
public sealed class ProfilePlayerRound
{
    public int Number;
    public string Name = "", Description = "", Status = "", StartDate = "", EndDate = "";
    public bool FirstStyle;
    public PlayerPublicStatistics? PublicStatistics;
    public PlayerPrivateStatistics[]? PrivateStatistics;
}

public sealed class PlayerPublicStatistics
{
    public int Rank, Score, TotalRandomMatch, TotalRandomWin, TotalPartyMatch, TotalPartyWin, RoundRandomMatch, RoundRandomWin, RoundPartyMatch,
        RoundPartyWin, Medal, MedalDegree;
}

/// <summary>Statistics for one role in one kind of match.</summary>
public sealed class PlayerPrivateStatistics
{
    public string Side = "", Role = "", MatchType = "", Setup = "";
    public int TotalPlay, TotalWinPlay, RoundPlay, RoundWinPlay;
    public float TotalTargetValue, TotalCoverValue, TotalFirstVoteValue, TotalSecondVoteValue, RoundTargetValue, RoundCoverValue, RoundFirstVoteValue,
        RoundSecondVoteValue;
}

public static class ProfileExt
{
    public static bool IsStatusRunning(this ProfilePlayerRound round) => round.Status.Contains("Running", StringComparison.Ordinal);
    public static bool IsStatusEnded(this ProfilePlayerRound round) => round.Status.Contains("Ended", StringComparison.Ordinal);
}

public readonly record struct VellGetPlayerRoundDetail(string TargetUniqueId, [Key("round")] int RoundNumber)
    : IMasterJobArgs<VellGetPlayerRoundDetailCallback>;
public readonly record struct VellGetPlayerRoundDetailCallback(bool Success, VellErrorCode ErrorCode, ProfilePlayerRound? RoundDetail) : IVellAnswer;
