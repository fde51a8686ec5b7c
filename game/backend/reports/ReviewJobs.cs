namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads the player's verdicts, his reports, and reports about him.</summary>
    public static Task<VellJobSyncReportPoolCallback> SyncReportPoolInfo() => Ask(new VellJobSyncReportPool());

    /// <summary>Gets a case to judge. If there is none, the backend may give the reason.</summary>
    public static Task<VellJobPullReportCallback> PullReport() => Ask(new VellJobPullReport());

    /// <summary>Downloads a report's recording once, and returns its path on this phone.</summary>
    /// <param name="url">Address of the recordings.</param>
    public static Task<VellJobGetAudioFromReportPathCallback> GetAudioFileInPath(string url, string dataId, bool isOwn = false) =>
        Ask(new VellJobGetAudioFromReportPath(url, dataId, isOwn));

    public static Task<VellJobSendReportReviewCallback> SendReportReview(string reportId, string dataId, string reviewerId, int option) =>
        Ask(new VellJobSendReportReview(reportId, dataId, reviewerId, option));
    public static Task<VellJobClaimReviewRewardsCallback> ClaimReviewReward() => Ask(new VellJobClaimReviewRewards());

    /// <summary>Asks for a second judgement on a report against the player.</summary>
    public static Task<VellJobProtestToReportResultCallback> ProtestToReportResult(int reportId) =>
        Ask(new VellJobProtestToReportResult(reportId));
}

/// <summary>A case to judge: the accusation, and the player's seat and role in the match.</summary>
/// <param name="ProtestStatus">"ReviewAgain" if the accused has protested.</param>
/// <param name="AccusedRole">The name of a <see cref="CharacterNames"/>.</param>
public sealed record ReportPoolInfo(
    string ReportId, [Key("status")] string ReportStatus, string ProtestStatus, string ReportReasonId, string ReportReasonTitle, string DataId,
    string ReviewerId, string AccusedRole, string AccusedPlaceNumber, int Turn, string StorageUrl);

public sealed record ReportSyncInfo(
    [Key("public_data.in_progress_report")] int InProgressReport, [Key("public_data.accepts_report")] int AcceptsReport,
    [Key("public_data.rejects_report")] int RejectsReport, [Key("private_data")] ReportHistoryInfo[] ReportHistoryInfos,
    [Key("received_reports")] OwnReportInfo[] OwnReportsInfo, [Key("public_data.in_progress_case")] int InProgressCase,
    [Key("public_data.accepts_case")] int AcceptsCase, [Key("public_data.rejects_case")] int RejectCase,
    [Key("public_data.current_reward")] int CurrentReward, [Key("public_data.gold_reward_claimed")] int GoldRewardClaimed,
    [Key("public_data.gem_reward_claimed")] int GemRewardClaimed, [Key("public_data.energy_reward_claimed")] int EnergyRewardClaimed,
    [Key("public_data.max_review_count")] int MaxReviewCount, [Key("public_data.current_review_count")] int CurrentReviewCount,
    [Key("public_data.review_reward_type")] string ReviewRewardType, [Key("public_data.review_reward_amount")] int ReviewRewardAmount,
    [Key("public_data.protest_count")] int ProtestCount, [Key("public_data.storage_url")] string StorageUrl);

/// <summary>A report that the player has made.</summary>
public sealed record ReportHistoryInfo(
    [Key("id")] string ReportId, [Key("name")] string DisplayName, string UniqueId, [Key("role")] CharacterNames CharacterName,
    [Key("reason_id")] int ReportReason, [Key("status")] string State);

/// <summary>A report against the player.</summary>
public sealed record OwnReportInfo(
    string Id, string ReasonId, string DataId, string Role, string Status, string ProtestStatus, int RedAlertNumber, string OpenAt,
    [Key("close_at")] string ClosedAt);

public readonly record struct VellJobSyncReportPool : IMasterJobArgs<VellJobSyncReportPoolCallback>;
public readonly record struct VellJobSyncReportPoolCallback(bool Success, VellErrorCode ErrorCode, [Key("report_pool")] ReportSyncInfo? SyncInfo)
    : IVellAnswer;

public readonly record struct VellJobPullReport : IMasterJobArgs<VellJobPullReportCallback>;
/// <param name="Title">The text for the player if the error code is <see cref="VellErrorCode.CustomMessage"/>.</param>
public readonly record struct VellJobPullReportCallback(
    bool Success, VellErrorCode ErrorCode, [Key("report_pool")] ReportPoolInfo? Report, [Key("popup.title")] string Title = "",
    [Key("popup.message")] string Message = "") : IVellAnswer;

public readonly record struct VellJobGetAudioFromReportPath(string Url, string DataId, bool IsOwn) : IMasterJobArgs<VellJobGetAudioFromReportPathCallback>;
public readonly record struct VellJobGetAudioFromReportPathCallback(bool Success, VellErrorCode ErrorCode, string Path) : IVellAnswer;

public readonly record struct VellJobSendReportReview(string ReportId, string DataId, string ReviewerId, int Option)
    : IMasterJobArgs<VellJobSendReportReviewCallback>;
public readonly record struct VellJobSendReportReviewCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellJobClaimReviewRewards : IMasterJobArgs<VellJobClaimReviewRewardsCallback>;
public readonly record struct VellJobClaimReviewRewardsCallback(bool Success, VellErrorCode ErrorCode, [Key("result")] bool CanClaim)
    : IVellAnswer;

public readonly record struct VellJobProtestToReportResult(int ReportId) : IMasterJobArgs<VellJobProtestToReportResultCallback>;
/// <param name="Result">"Registered", "Havent Anymore" or "Access Denied".</param>
public readonly record struct VellJobProtestToReportResultCallback(bool Success, VellErrorCode ErrorCode, [Key("request_response.result")] string Result)
    : IVellAnswer;
