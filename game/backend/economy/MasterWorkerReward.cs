namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads the achievements with the player's progress.</summary>
    public static Task<MasterJobSyncRewardsCallback> SyncRewards() => Ask(new MasterJobSyncRewards());
    public static async Task<RewardInfo[]?> GetRewards() => (await Ask(new MasterJobGetRewards())).Rewards;

    /// <summary>Claims an achievement's reward, which arrives as a gift.</summary>
    public static Task<MasterJobRequestToGetRewardCallback> TakeReward(RewardInfo reward) => Ask(new MasterJobRequestToGetReward(reward));
}

/// <summary>An achievement with its rewards.</summary>
public sealed record RewardInfo(
    string Id, string Group, string Type, string Title, string Description, int CurPoints, int MaxPoints, [One] bool Claimed, AchievementReward[] Rewards,
    Date Cooldown = default)
{
    public bool AchievementComplete => CurPoints >= MaxPoints;

    /// <summary>Whether the achievement is reached, but its reward not claimed yet.</summary>
    public bool IsClaimable => AchievementComplete && !Claimed;
}

/// <param name="Reward">Id of the item.</param>
/// <param name="Value">Amount of the item.</param>
public sealed record AchievementReward(string Reward, int Value);

public sealed record VellSyncRewardEvent(RewardInfo[] Rewards) : IMasterWorkerArgs;

public readonly record struct MasterJobSyncRewards : IMasterJobArgs<MasterJobSyncRewardsCallback>;
public readonly record struct MasterJobSyncRewardsCallback(bool Success, VellErrorCode ErrorCode, [Key("reward")] RewardInfo[] Rewards) : IVellAnswer;

public readonly record struct MasterJobGetRewards : IMasterJobArgs<MasterJobGetRewardsCallback>;

/// <param name="Rewards">Null until they are loaded.</param>
public readonly record struct MasterJobGetRewardsCallback(RewardInfo[]? Rewards) : IMasterJobCallback;

public readonly record struct MasterJobRequestToGetReward(RewardInfo Reward) : IMasterJobArgs<MasterJobRequestToGetRewardCallback>;
public readonly record struct MasterJobRequestToGetRewardCallback(bool Success, VellErrorCode ErrorCode, [Key("consume_reward")] bool Consume) : IVellAnswer;

/// <summary>Keeps the achievements.</summary>
sealed class MasterWorkerReward : VellMasterWorker
{
    RewardInfo[]? infos;

    public override void ActiveMasterWorker()
    {
        Serve((MasterJobSyncRewards job) => Post<MasterJobSyncRewardsCallback>("GetRewards", Player, job, (_, reply) => SetRewards(reply)));
        Serve((MasterJobGetRewards _) => new MasterJobGetRewardsCallback(infos));
        Serve((MasterJobRequestToGetReward job) => Post<MasterJobRequestToGetRewardCallback>("ConsumeReward", Player,
            new { reward_id = job.Reward.Id, reward_group = job.Reward.Group, reward_type = job.Reward.Type }, (_, reply) => SetRewards(reply)));
    }

    Task SetRewards(Payload reply) => MasterBroadcast.Broadcast(new VellSyncRewardEvent(infos = reply.Read<RewardInfo[]>("reward")));
}
