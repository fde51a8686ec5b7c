namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellGetPlayerReferralsJobCallback> GetReferrals() => Ask(new VellGetPlayerReferralsJob());

    /// <summary>Tells the backend who invited the player.</summary>
    public static Task<VellAddReferralJobCallback> AddReferral(string referralCode) => Ask(new VellAddReferralJob(referralCode));
    public static Task<VellClaimReferralStepRewardJobCallback> ClaimReferralStepReward(int stepId) =>
        Ask(new VellClaimReferralStepRewardJob(stepId));
    public static Task<VellClaimReferralFinalRewardJobCallback> ClaimReferralFinalReward() => Ask(new VellClaimReferralFinalRewardJob());
}

/// <summary>The friends whom the player has invited, and his rewards.</summary>
/// <param name="HaveAccessToAddReferral">Whether he can still say who invited him.</param>
public sealed record ReferralInfo(
    string ReferralCode, [Key("count_data.current")] int ReferralCurrentCount, [Key("count_data.max")] int ReferralMaxCount,
    [Key("access_data.access"), One] bool HaveAccessToAddReferral, [Key("access_data.start_date")] Date AccessFrom,
    [Key("access_data.duration")] int AccessDays, [Key("access_data.now_date")] Date Now,
    [Key("referrals_data")] PlayerReferralInfo[] PlayerReferralsInfo, [Key("next_step_reward")] ReferralStepInfo[] NextSteps,
    [Key("final_reward.item_id")] string FinalRewardItemId, [Key("final_reward.amount")] string FinalRewardAmount,
    [Key("final_reward.available")] bool FinalRewardAvailable)
{
    public Date AccessToAddReferralRemainingTime { get; } = HaveAccessToAddReferral ? AccessFrom.AddHour(AccessDays * 24) - Now : default;

    /// <summary>The reward for the next friend.</summary>
    public PlayerReferralInfo NextReferralInfo { get; } = new("", "0", NextSteps);
}

/// <summary>An invited friend and his progress.</summary>
public sealed record PlayerReferralInfo(
    [Key("ref_display_name")] string ReferralDisplayName, [Key("ref_parameter_value")] string ReferralParameterValue, ReferralStepInfo[] Steps);

/// <param name="Status">"Reached", "Available" or "Claimed".</param>
/// <param name="ParameterValue">The progress needed.</param>
/// <param name="PriceId">The reward: "0" is gold, "1" gems.</param>
public sealed record ReferralStepInfo(
    [Key("id")] int ReferralStepId, string Status, string ParameterValue, [Key("item_id")] string PriceId, [Key("amount")] int PriceAmount);

public readonly record struct VellGetPlayerReferralsJob : IMasterJobArgs<VellGetPlayerReferralsJobCallback>;
public readonly record struct VellGetPlayerReferralsJobCallback(bool Success, VellErrorCode ErrorCode, [Key("referral_info")] ReferralInfo? Info)
    : IVellAnswer;

public readonly record struct VellAddReferralJob([Key("target_unique_id")] string TargetUniqueId) : IMasterJobArgs<VellAddReferralJobCallback>;
public readonly record struct VellAddReferralJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellClaimReferralStepRewardJob(int PlayerReferralStepId) : IMasterJobArgs<VellClaimReferralStepRewardJobCallback>;
public readonly record struct VellClaimReferralStepRewardJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellClaimReferralFinalRewardJob : IMasterJobArgs<VellClaimReferralFinalRewardJobCallback>;
public readonly record struct VellClaimReferralFinalRewardJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
