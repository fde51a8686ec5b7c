namespace Tarnwick.Lobby;

// How a player with an empty purse gets back to a table.
public sealed partial class MasterWorkerMatchMakeHud
{
    const string FreeGold = nameof(FreeGold);

    public Signal onSyncCooldownsEvent { get; } = new();

    async Task ButtonClickGetFreeCoin()
    {
        var reward = await MasterJobManager.DoJob(new MasterJobGetRewardDetail(FreeGold));
        if (!reward.Founded)
        {
            Process.Log.Error("Reward", $"The backend knows no reward \"{FreeGold}\".");
            return;
        }
        if (!reward.CanTake) await Popups.Tell("Lobby", "CantTakeRewardInThisTime");
        else if ((await MasterJobManager.DoJob(new MasterJobShowAds())).Success)
        {
            var answer = await Waiting.For(() => VellApi.FreeCoinWithCoolDown(reward.Id));
            await VellApi.SyncCurrencies();
            // He wanted to sit down. The gold tells whether he can: only the answer may have been lost.
            if (await Gold() >= randomMatchCurrencyAmount)
            {
                viewNotGold.Hide();
                ButtonClickPlay(checkCurrency: true);
            }
            else if (!answer.Success) Refusal.Of(answer.ErrorCode).Tell();
        }
        onSyncCooldownsEvent.Raise();
    }
}
