namespace Tarnwick.Lobby;

/// <summary>Shows the calendar, and tells on the way there how much of it can be taken.</summary>
public sealed class MasterWorkerDailyRewardHud(DailyWindow view) : MasterWorkerAsync
{
    const string REWARD_TAG = "daily";

    readonly Errand errand = new(new Dictionary<VellErrorCode, Refusal> { [VellErrorCode.ThereIsNoReward] = new("CantTakeRewardInThisTime") { Group = "Lobby" } });

    /// <summary>Told how many days can be taken now.</summary>
    public Action<int>? hint { get; set; }

    public override Task ActiveMasterWorker()
    {
        Greet().Detach(this);
        return Task.CompletedTask;

        async Task Greet()
        {
            await Later.WhenDrawn();
            if (VellApi.UniqueId.Length > 0 && await Ask() is { Success: true } answer && !IsDestroyed) Show(answer);
        }
    }

    static Task<VellJobSyncDailyRewardsCallback> Ask() => VellApi.GetDailyRewards(force: true, REWARD_TAG);

    public void Show()
    {
        view.Show();
        CheckDaily().Detach(this);
    }

    /// <summary>The days that are known stay, whatever becomes of the line.</summary>
    async Task CheckDaily()
    {
        if (!view.IsFilled) await view.Load(Ask, Show);
        else if (await Ask() is { Success: true } answer && !IsDestroyed) Show(answer);
    }

    void Show(VellJobSyncDailyRewardsCallback answer)
    {
        if (answer.Responses is not { } calendar) return;
        hint?.Invoke(calendar.Rewards.Count(day => day.Day <= calendar.LoginCountDay && !day.Claimed));
        view.Show(calendar, day => Claim(day).Detach(this));
    }

    async Task Claim(int day)
    {
        await errand.Run(this, () => VellApi.ClaimDailyReward(REWARD_TAG, day));
        // The day may have changed meanwhile, or only the answer been lost.
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        await CheckDaily();
    }
}
