namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Reads the leaderboards of an age group, without their rows: see <see cref="SyncLeaderboard"/>.</summary>
    public static Task<VellSyncLeaderboardsInfoJobCallback> SyncLeaderboardsInfo(int ageGroup) => Ask(new VellSyncLeaderboardsInfoJob(ageGroup));
    public static async Task<LeaderboardInfo[]?> GetLeaderboardsInfo() => (await Ask(new VellGetLeaderboardsInfoJob())).Infos;

    /// <summary>A board with its rows, which are fetched once for each list of boards.</summary>
    public static Task<VellSyncLeaderboardJobCallback> SyncLeaderboard(int leaderboardId) => Ask(new VellSyncLeaderboardJob(leaderboardId));
    public static async Task<LeaderboardInfo?> GetLeaderboard(int leaderboardId) =>
        (await Ask(new VellGetLeaderboardJob(leaderboardId))).LeaderBoardInfo;

    public static async Task<MedalInfo[]?> GetMedalScores() => (await Ask(new VellGetMedalInfoJob())).MedalsInfo;

    /// <summary>Reads how the player's rank changed with the new season.</summary>
    public static Task<VellGetLastRoundChangeInfoJobCallback> GetRoundData(int round) => Ask(new VellGetLastRoundChangeInfoJob(round));

    /// <summary>Reads what a match gives points and gold for.</summary>
    public static Task<VellSyncScoresDataJobCallback> SyncScoresData() => Ask(new VellSyncScoresDataJob());
    public static async Task<ScoreDataInfo[]> GetScoresData() => (await Ask(new VellGetScoresDataJob())).ScoreDataInfos;

    /// <summary>The prizes for a match's places. The backend has no such table yet: match servers use their own.</summary>
    public static Task<VellSyncMatchRankDataJobCallback> SyncMatchRankData(string matchId, int numberOfPlayers) =>
        Task.FromResult(new VellSyncMatchRankDataJobCallback(false, VellErrorCode.OperationFailed));
}

/// <param name="ActivationType">"RoundByRound", "Always" or "Custom".</param>
/// <param name="FirstActivation">It has never been open so far.</param>
public sealed record LeaderboardInfo(
    int Id, string Name, string ActivationType, [Key("activation_status.active")] bool IsActive,
    [Key("activation_status.first_activation")] bool FirstActivation, [Key("activation_status.remaining_hours")] int RemainingHours,
    LeaderboardPrizeInfo[] Prizes)
{
    /// <summary>The player's own row; null, like the others, until they are fetched.</summary>
    public LeaderBoardRank? Owner { get; internal set; }
    public LeaderBoardRank[]? Ranks { get; internal set; }
}

/// <param name="Rank">The place that wins it.</param>
public sealed record LeaderboardPrizeInfo(int Rank, string Label, string PrizeItemId, int PrizeAmount);

/// <param name="Custom">What he wears; empty for one of the regulars.</param>
public sealed record LeaderBoardRank(string DisplayName, int Score, int Rank = 0, string UniqId = "", string Gender = "", string Custom = "");

/// <summary>A level of a medal. Its scores end below the greatest, where the next level begins.</summary>
public sealed record MedalInfo(int Medal, int MedalLevel, int MinScore, int MaxScore);

public sealed record RoundChangeInfo(
    Date EndAt, Date Now, int BeforeMedal, int BeforeMedalDegree, int BeforeScore, int AfterMedal, int AfterMedalDegree, int AfterScore, bool IsNewPlayer)
{
    /// <summary>The time left of the season.</summary>
    public Date Remaining { get; } = EndAt - Now;
}

/// <param name="Limit">How often it counts in a match.</param>
public sealed record ScoreDataInfo(string Name, int Score, int Gold, [Key("max_limit")] int Limit, string Description);

/// <summary>Score and gold for a place in a match.</summary>
public sealed record MatchRankData(int MatchRank, int Score, int Gold);

public readonly record struct VellSyncLeaderboardsInfoJob(int AgeGroup) : IMasterJobArgs<VellSyncLeaderboardsInfoJobCallback>;
public readonly record struct VellSyncLeaderboardsInfoJobCallback(bool Success, VellErrorCode ErrorCode, [Key("leaderboards")] LeaderboardInfo[] Infos)
    : IVellAnswer;

public readonly record struct VellGetLeaderboardsInfoJob : IMasterJobArgs<VellGetLeaderboardsInfoJobCallback>;
public readonly record struct VellGetLeaderboardsInfoJobCallback(LeaderboardInfo[]? Infos) : IMasterJobCallback;

public readonly record struct VellSyncLeaderboardJob(int LeaderboardId) : IMasterJobArgs<VellSyncLeaderboardJobCallback>;
public readonly record struct VellSyncLeaderboardJobCallback(bool Success, VellErrorCode ErrorCode, LeaderboardInfo? LeaderBoardInfo)
    : IVellAnswer;

public readonly record struct VellGetLeaderboardJob(int LeaderboardId) : IMasterJobArgs<VellGetLeaderboardJobCallback>;
public readonly record struct VellGetLeaderboardJobCallback(LeaderboardInfo? LeaderBoardInfo) : IMasterJobCallback;

public readonly record struct VellGetMedalInfoJob : IMasterJobArgs<VellGetMedalInfoJobCallback>;
public readonly record struct VellGetMedalInfoJobCallback(MedalInfo[]? MedalsInfo) : IMasterJobCallback;

public readonly record struct VellGetLastRoundChangeInfoJob(int Round) : IMasterJobArgs<VellGetLastRoundChangeInfoJobCallback>;
public readonly record struct VellGetLastRoundChangeInfoJobCallback(bool Success, VellErrorCode ErrorCode, RoundChangeInfo? RoundChangeInfo)
    : IVellAnswer;

public readonly record struct VellSyncScoresDataJob : IMasterJobArgs<VellSyncScoresDataJobCallback>;
public readonly record struct VellSyncScoresDataJobCallback(bool Success, VellErrorCode ErrorCode, [Key("scores_data")] ScoreDataInfo[] DataInfos)
    : IVellAnswer;

public readonly record struct VellSyncMatchRankDataJob(string MatchId, int NumberOfPlayers) : IMasterJobArgs<VellSyncMatchRankDataJobCallback>;
public readonly record struct VellSyncMatchRankDataJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer
{
    /// <summary>Empty: in what form the backend tells it isn't settled.</summary>
    public MatchRankData[] Data => [];
}

public readonly record struct VellGetMatchRankDataJob(string MatchId, int NumberOfPlayers) : IMasterJobArgs<VellGetMatchRankDataJobCallback>;
public readonly record struct VellGetMatchRankDataJobCallback(bool Success, VellErrorCode ErrorCode, MatchRankData[] DataInfos) : IVellAnswer;

public readonly record struct VellGetScoresDataJob : IMasterJobArgs<VellGetScoresDataJobCallback>;
/// <param name="Success">Whether they were ever told.</param>
public readonly record struct VellGetScoresDataJobCallback(bool Success, ScoreDataInfo[] ScoreDataInfos) : IMasterJobCallback;
