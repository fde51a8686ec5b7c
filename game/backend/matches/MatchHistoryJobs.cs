namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads the first page of the history again.</summary>
    public static Task<VellSyncMatchHistoryJobCallback> SyncMatchHistory(int offset, int stepCount) =>
        Ask(new VellSyncMatchHistoryJob(offset, stepCount));

    /// <summary>Fetches a page, and lengthens the history by it.</summary>
    public static Task<VellFetchMatchHistoryJobCallback> FetchMatchHistory(int offset, int stepCount) =>
        Ask(new VellFetchMatchHistoryJob(offset, stepCount));

    /// <summary>A page of the history. It is only loaded if it isn't known yet.</summary>
    public static Task<VellGetMatchHistoryJobCallback> GetMatchHistory(int offset, int stepCount) =>
        Ask(new VellGetMatchHistoryJob(offset, stepCount));

    public static Task<VellGetMatchResultJobCallback> GetMatchResult(string matchId) => Ask(new VellGetMatchResultJob(matchId));
}

/// <summary>The result of a match for all its players.</summary>
/// <param name="Time">Length of the match, as the backend writes it.</param>
/// <param name="Scored">Whether the match was scored.</param>
public sealed record MatchResultInfo(
    [Key("match_detail.winner_team")] TeamNames WinnerTeam, [Key("match_detail.session_length")] string Time, PlayerDetails[] PlayersDetail,
    [Key("match_detail.scored")] bool Scored = true)
{
    // Moderators have no role.
    public PlayerDetails[] InGame => [.. PlayersDetail.Where(static player => player.CharacterName != CharacterNames.Unknown)];
    public PlayerDetails[] WatchMen => [.. PlayersDetail.Where(static player => player.CharacterName == CharacterNames.Unknown)];
}

public readonly record struct VellSyncMatchHistoryJob(int Offset, int StepCount) : IMasterJobArgs<VellSyncMatchHistoryJobCallback>;
public readonly record struct VellSyncMatchHistoryJobCallback(bool Success, VellErrorCode ErrorCode, [Key("")] MatchInformation[] MatchHistoryInfos)
    : IVellAnswer;

public readonly record struct VellFetchMatchHistoryJob(int Offset, int StepCount) : IMasterJobArgs<VellFetchMatchHistoryJobCallback>;
public readonly record struct VellFetchMatchHistoryJobCallback(bool Success, VellErrorCode ErrorCode, [Key("")] MatchInformation[] MatchHistoryInfos)
    : IVellAnswer;

public readonly record struct VellGetMatchHistoryJob(int Offset, int StepCount) : IMasterJobArgs<VellGetMatchHistoryJobCallback>;
public readonly record struct VellGetMatchHistoryJobCallback(bool Success, VellErrorCode ErrorCode, [Key("")] MatchInformation[] MatchHistoryInfos)
    : IVellAnswer;

public readonly record struct VellGetMatchResultJob(string MatchId) : IMasterJobArgs<VellGetMatchResultJobCallback>;
public readonly record struct VellGetMatchResultJobCallback(bool Success, VellErrorCode ErrorCode, MatchResultInfo? MatchResult)
    : IVellAnswer;
