namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads an age group's leaderboards without their rows; for those see <see cref="SyncLeaderboard"/>.</summary>
    public static Task<VellSyncLeaderboardsInfoJobCallback> SyncLeaderboardsInfo(int ageGroup) => Ask(new VellSyncLeaderboardsInfoJob(ageGroup));
    public static async Task<LeaderboardInfo[]?> GetLeaderboardsInfo() => (await Ask(new VellGetLeaderboardsInfoJob())).Infos;

    /// <summary>A board with its rows, which are loaded once for each list of boards.</summary>
    public static Task<VellSyncLeaderboardJobCallback> SyncLeaderboard(int leaderboardId) => Ask(new VellSyncLeaderboardJob(leaderboardId));
    public static async Task<LeaderboardInfo?> GetLeaderboard(int leaderboardId) =>
        (await Ask(new VellGetLeaderboardJob(leaderboardId))).LeaderBoardInfo;

    public static async Task<MedalInfo[]?> GetMedalScores() => (await Ask(new VellGetMedalInfoJob())).MedalsInfo;

    /// <summary>Loads how the player's rank has changed with the new season.</summary>
    public static Task<VellGetLastRoundChangeInfoJobCallback> GetRoundData(int round) => Ask(new VellGetLastRoundChangeInfoJob(round));

    /// <summary>Loads the table of scores and gold for a match.</summary>
    public static Task<VellSyncScoresDataJobCallback> SyncScoresData() => Ask(new VellSyncScoresDataJob());
    public static async Task<ScoreDataInfo[]> GetScoresData() => (await Ask(new VellGetScoresDataJob())).ScoreDataInfos;

    /// <summary>The prizes for a match's ranks. The backend has no such table yet, and match servers use their own.</summary>
    public static Task<VellSyncMatchRankDataJobCallback> SyncMatchRankData(string matchId, int numberOfPlayers) =>
        Task.FromResult(new VellSyncMatchRankDataJobCallback(false, VellErrorCode.OperationFailed));
}

/// <param name="ActivationType">"RoundByRound", "Always" or "Custom".</param>
/// <param name="FirstActivation">Whether it is open for the first time.</param>
public sealed record LeaderboardInfo(
    int Id, string Name, string ActivationType, [Key("activation_status.active")] bool IsActive,
    [Key("activation_status.first_activation")] bool FirstActivation, [Key("activation_status.remaining_hours")] int RemainingHours,
    LeaderboardPrizeInfo[] Prizes)
{
    /// <summary>The player's own row; null until the rows are loaded.</summary>
    public LeaderBoardRank? Owner { get; internal set; }
    public LeaderBoardRank[]? Ranks { get; internal set; }
}

/// <param name="Rank">The rank that wins it.</param>
public sealed record LeaderboardPrizeInfo(int Rank, string Label, string PrizeItemId, int PrizeAmount);

/// <param name="Custom">The player's outfit; empty for a regular.</param>
public sealed record LeaderBoardRank(string DisplayName, int Score, int Rank = 0, string UniqId = "", string Gender = "", string Custom = "");

/// <summary>A level of a medal, from its minimum score up to the next level's.</summary>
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
    /// <summary>Always empty, because the backend's format isn't decided yet.</summary>
    public MatchRankData[] Data => [];
}

public readonly record struct VellGetMatchRankDataJob(string MatchId, int NumberOfPlayers) : IMasterJobArgs<VellGetMatchRankDataJobCallback>;
public readonly record struct VellGetMatchRankDataJobCallback(bool Success, VellErrorCode ErrorCode, MatchRankData[] DataInfos) : IVellAnswer;

public readonly record struct VellGetScoresDataJob : IMasterJobArgs<VellGetScoresDataJobCallback>;
/// <param name="Success">Whether the table was ever loaded.</param>
public readonly record struct VellGetScoresDataJobCallback(bool Success, ScoreDataInfo[] ScoreDataInfos) : IMasterJobCallback;
