namespace Tarnwick.Lobby;

/// <summary>Shows the calendar, and counts on the way there how many days can be taken.</summary>
public sealed class MasterWorkerDailyRewardHud(DailyWindow view) : MasterWorkerAsync
{
    const string REWARD_TAG = "daily";

    readonly Errand errand = new();

    /// <summary>Called with the number of days that can be taken.</summary>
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

    /// <summary>Without an answer, the old days stay.</summary>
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
        // The calendar is loaded again after a refusal, too: a new day may have begun, or only the answer to the claim was lost.
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        await CheckDaily();
    }
}
