namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <param name="reportedType">Only "Player" so far.</param>
    /// <param name="reportId">Number of the reason.</param>
    /// <param name="location">Where it happened: "Match_Result", "Lobby", "Unknown", or "Social/" with the number of the message.</param>
    public static Task<VellAddReportJobCallback> AddPlayerReport(string reportedType, string reportedUniqueId, int reportId, string location) =>
        Ask(new VellAddReportJob(reportedType, reportedUniqueId, reportId, location));

    public static Task<VellGetReportsLeftJobCallback> GetReportsLeft() => Ask(new VellGetReportsLeftJob());

    /// <summary>Loads the upheld reports against the player, with their penalties.</summary>
    public static Task<VellSyncLimitsJobCallback> SyncReports() => Ask(new VellSyncLimitsJob());
    public static async Task<ReportInfo[]?> GetReports() => (await Ask(new VellGetLimitsJob())).ReportsInfo;

    /// <summary>Loads a player's running penalties, by the names of <see cref="ReportJobName"/>.</summary>
    /// <param name="targetEntityType">Only "Player" so far.</param>
    public static Task<VellGetEntityLimitReportJobsJobCallback> GetEntityLimitReportJobs(string targetEntityType, string targetEntityPublicId) =>
        Ask(new VellGetEntityLimitReportJobsJob(targetEntityType, targetEntityPublicId));

    /// <summary>Whether the player is banned. No backend answers this, so nobody is.</summary>
    public static Task<VellSyncBanJobCallback> SyncBanStatus() => Ask(new VellSyncBanJob());
    public static async Task<BanInfo?> GetBanStatus() => (await Ask(new VellGetBanJob())).BanInfo;

    /// <summary>Always empty: received reports come with <see cref="SyncReportPoolInfo"/>.</summary>
    public static Task<VellJobGetOwnReceivedReportsCallback> GetOwnReceivedReports() => Ask(new VellJobGetOwnReceivedReports());

    /// <summary>Sends the player's promise to follow the rules.</summary>
    public static Task<VellPlayerViolationCommitmentJobCallback> PlayerViolationCommitment() => Ask(new VellPlayerViolationCommitmentJob());
}

/// <summary>Penalties for reports. The backend compares these names exactly.</summary>
public static class ReportJobName
{
    public const string
        LIMIT_PLAY_RANKED_MATCH = "Limit Play Ranked Match", LIMIT_PLAY_FRIENDLY_MATCH = "Limit Play Friendly Match",
        LIMIT_JOIN_JUSTCHATTING_LOBBY = "Limit Join JustChatting Lobby",
        LIMIT_JOIN_SCENARIO_LOBBY = "Limit Join Scenario Lobby", LIMIT_CREATE_LOBBY = "Limit Create Lobby",
        LIMIT_JOIN_FRIENDLY_MATCH = "Limit Join Friendly Match", LIMIT_RENAME = "Limit Rename",
        LIMIT_SAVE_OUTFIT_CUSTOMIZATION = "Limit Save Outfit Customization", LIMIT_ACCESS_REVIEW_REPORT = "Limit Access Review Report",
        LIMIT_ACCESS_SOCIAL_FEATURE = "Limit Access Social feature", LIMIT_ADD_AND_ACCEPT_NEW_FRIEND = "Limit Add & Accept new Friend",
        LIMIT_SEND_JOIN_GROUP_REQUEST = "Limit Send Join Group Request", LIMIT_GROUP_EDIT_SETTING = "Limit Group - Edit Setting",
        LIMIT_GROUP_NEW_MEMBER = "Limit Group - New Member", LIMIT_PRIVATE_MESSAGE_WITH_FRIENDS = "Limit Private massage with friends",
        LIMIT_ACCESS_GROUP = "Limit Access group", LIMIT_NONE = "LIMIT NONE";
}

/// <summary>Number of reports that the player can still make, outside and during matches.</summary>
public sealed record RemainingReportsInfo(
    [Key("solo_remaining_report")] int SoloReportRemaining, [Key("ingame_remaining_report")] int InGameReportsRemaining);

/// <summary>An upheld report against the player.</summary>
/// <param name="ReportCaseId">-1 if no judge was needed.</param>
public sealed record ReportInfo(int ReportId, int ReportCaseId, int ReportReasonId, Date NowTime, [Key("limits")] LimitInfo[] LimitsInfo);

public sealed record LimitInfo(
    [Key("limit_detail.id")] int Id, [Key("limit_detail.name")] string Name, [Key("limit_detail.limit_type")] string Type,
    [Key("limit_detail.status")] string Status, [Key("conditions")] LimitConditionInfo[] ConditionsInfo);

/// <summary>A condition that ends a limit.</summary>
public sealed record LimitConditionInfo(int Id, string Name, int CurrentValue, int TargetValue, Date CreatedAt);

public sealed record EntityReportData([Key("limits")] ReportJobInfo[] ReportJobsInfo, [Key("entity_commitment_data")] CommitmentData CommitmentData);

/// <summary>Something that a player may not do for a while.</summary>
public sealed record ReportJobInfo(
    int ReportJobId, int ReportId, int ReasonId, string ReasonName, int JobId, string JobName, string ImpactType, string Status, int RemainingMinutes,
    Date ExpireAt, Date Now)
{
    public Date RemainingTime { get; } = ExpireAt - Now;
}

/// <summary>Whether the player has promised to follow the rules.</summary>
/// <param name="FirstViolationReason">"-1" if he has never broken them.</param>
/// <param name="CommitmentStatus">"Unknown" until he has promised.</param>
public sealed record CommitmentData(int FirstViolationCaseId, string FirstViolationReason, string CommitmentStatus, string LimitsCheckList)
{
    /// <summary>Features that are closed until he promises.</summary>
    public string[] CheckList { get; } = LimitsCheckList.Split(',');
}

public readonly record struct VellAddReportJob(
    [Key("target_entity_type")] string ReportedType, [Key("target_entity_public_id")] string ReportedUniqueId, int ReportId, string Location)
    : IMasterJobArgs<VellAddReportJobCallback>;
public readonly record struct VellAddReportJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellGetReportsLeftJob : IMasterJobArgs<VellGetReportsLeftJobCallback>;
public readonly record struct VellGetReportsLeftJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("remaining_reports")] RemainingReportsInfo? RemainingInfo) : IVellAnswer;

public readonly record struct VellSyncLimitsJob : IMasterJobArgs<VellSyncLimitsJobCallback>;
/// <param name="Told">Null or an empty text means none.</param>
public readonly record struct VellSyncLimitsJobCallback(bool Success, VellErrorCode ErrorCode, [Key("reports")] ReportInfo[]? Told) : IVellAnswer
{
    public ReportInfo[] ReportsInfo => Told ?? [];
}

public readonly record struct VellGetLimitsJob : IMasterJobArgs<VellGetLimitsJobCallback>;
public readonly record struct VellGetLimitsJobCallback(ReportInfo[]? ReportsInfo) : IMasterJobCallback;

public sealed record BanInfo(
    bool IsBan, string BanType, [Key("report_reason_id")] int ReasonId, [Key("report_reason_title")] string ReasonTitle, Date RemainingTime)
{
    /// <summary>Reads a ban status. The player isn't banned if it is empty, or says nothing else.</summary>
    public static BanInfo Read(string? status) =>
        status is { Length: > 3 } && Records.Find(status, "is_ban", out var isBan) && Records.Read(isBan, typeof(bool)) is true
            ? (BanInfo)Records.Read(status, typeof(BanInfo))!
            : new(false, "", 0, "", default);
}

public readonly record struct VellSyncBanJob : IMasterJobArgs<VellSyncBanJobCallback>;
public readonly record struct VellSyncBanJobCallback(bool Success, VellErrorCode ErrorCode, bool HaveBan, BanInfo? BanInfo) : IVellAnswer;

public readonly record struct VellGetBanJob : IMasterJobArgs<VellGetBanJobCallback>;
public readonly record struct VellGetBanJobCallback(BanInfo? BanInfo) : IMasterJobCallback;

/// <summary>Does nothing: received reports come with <see cref="VellApi.SyncReportPoolInfo"/>.</summary>
public readonly record struct VellSyncReportJob : IMasterJobArgs;

public readonly record struct VellJobGetOwnReceivedReports : IMasterJobArgs<VellJobGetOwnReceivedReportsCallback>;
public readonly record struct VellJobGetOwnReceivedReportsCallback(bool Successful, VellErrorCode ErrorCode, string StorageUrl, ReportInfo[]? ReportsInfo)
    : IMasterJobCallback;

public readonly record struct VellGetEntityLimitReportJobsJob(string TargetEntityType, string TargetEntityPublicId)
    : IMasterJobArgs<VellGetEntityLimitReportJobsJobCallback>;
public readonly record struct VellGetEntityLimitReportJobsJobCallback(bool Success, VellErrorCode ErrorCode, EntityReportData? EntityReportData)
    : IVellAnswer;

public readonly record struct VellPlayerViolationCommitmentJob : IMasterJobArgs<VellPlayerViolationCommitmentJobCallback>;
public readonly record struct VellPlayerViolationCommitmentJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
