namespace Tarnwick.Lobby;

/// <summary>Shows the achievements, gives the player their rewards, and counts the waiting ones on the way there.</summary>
public sealed class MasterWorkerAchievementsHud(AchievementsWindow view) : MasterWorkerAsync
{
    readonly Errand errand = new();

    /// <summary>Called with the number of rewards that can be taken.</summary>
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
        // The achievements are shown when the event arrives.
        view.Load(VellApi.SyncRewards, static _ => { }).Detach(this);
    }

    void Show(RewardInfo[] achievements)
    {
        hint?.Invoke(achievements.Count(static one => one.IsClaimable));
        view.Show(achievements, one => Take(one).Detach(this));
    }

    async Task Take(RewardInfo one)
    {
        await errand.Run(this, () => VellApi.TakeReward(one));
        // The reward may be waiting even if the answer was lost.
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
    }
}
