namespace Tarnwick.Lobby;

/// <summary>Shows what the player has reached, hands him what it brings, and tells on the way there how much waits.</summary>
public sealed class MasterWorkerAchievementsHud(AchievementsWindow view) : MasterWorkerAsync
{
    readonly Errand errand = new(new Dictionary<VellErrorCode, Refusal> { [VellErrorCode.ThereIsNoReward] = new("CantTakeRewardInThisTime") { Group = "Lobby" } });

    /// <summary>Told how much can be taken now.</summary>
    public Action<int>? hint { get; set; }

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (VellSyncRewardEvent told) => Show(told.Rewards));
        Greet().Detach(this);
        return Task.CompletedTask;

        static async Task Greet()
        {
            await Later.WhenDrawn();
            if (VellApi.UniqueId.Length > 0) await VellApi.SyncRewards();
        }
    }

    public void ShowView()
    {
        view.Show();
        // The achievements are shown as soon as the answer comes.
        view.Load(VellApi.SyncRewards, static _ => { }).Detach(this);
    }

    void Show(RewardInfo[] achievements)
    {
        hint?.Invoke(achievements.Count(static one => one.Waits));
        view.Show(achievements, one => Take(one).Detach(this));
    }

    async Task Take(RewardInfo one)
    {
        await errand.Run(this, () => VellApi.TakeReward(one));
        // Even without an answer it may be there.
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
    }
}
