namespace Tarnwick.Lobby;

/// <summary>Helps a player who can't pay for his seat. The help closes as soon as he has enough gold, wherever it came from.</summary>
public sealed class MasterWorkerShortage(NotEnoughGoldView view) : MasterWorkerAsync
{
    const string FreeGold = nameof(FreeGold);

    readonly OneAtATime turn = new();
    int gold;

    public NotEnoughGoldView View => view;
    public Signal onSyncCooldownsEvent { get; } = new();

    public override Task ActiveMasterWorker()
    {
        view.buttonStore.Pressed = () => SellGold().Detach(this);
        view.buttonFreeGold.Pressed = () => turn.Do(ButtonClickGetFreeCoin).Detach(this);
        MasterJobManager.SubscriptJob(this, async (MasterJobHelpWithGold job) => new MasterJobHelpWithGoldCallback(await OfferGold(job.Price)));
        MasterBroadcast.SubscripBroadcast(this, (VellCurrencyChangedEvent changed) => UpdateGold(changed.Currencies));
        return Task.CompletedTask;
    }

    void UpdateGold(CurrencyInfo[] balances) => gold = Array.Find(balances, static balance => balance.CurrencyName == CurrenciesData.CURRENCY_GOLD)?.Amount ?? 0;

    async Task<bool> OfferGold(int price)
    {
        await VellApi.SyncCurrencies();
        gold = (await MasterJobManager.DoJob(new MasterJobGetCurrency(CurrenciesData.CURRENCY_GOLD))).Amount;
        if (gold >= price) return true;
        onSyncCooldownsEvent.Raise();
        view.SetAmounts(gold, price);
        view.Show();
        await Wait.Until(() => gold >= price || view.IsHidden || IsDestroyed);
        view.Hide();
        return gold >= price;
    }

    async Task ButtonClickGetFreeCoin()
    {
        var reward = await MasterJobManager.DoJob(new MasterJobGetRewardDetail(FreeGold));
        if (!reward.Founded)
        {
            Process.Log.Error("Reward", $"Could Not Find Reward With Name = {FreeGold}");
            return;
        }
        if (!reward.CanTake)
        {
            await Popups.Tell("Lobby", "CantTakeRewardInThisTime");
            Process.Log.Warning("Reward", $"Could Not Take Reward With Name = {FreeGold}. It is Cooldown.");
        }
        else if ((await MasterJobManager.DoJob(new MasterJobShowAds())).Success)
        {
            var answer = await Waiting.For(() => VellApi.FreeCoinWithCoolDown(reward.Id));
            if (!answer.Success) Refusal.Of(answer.ErrorCode).Tell();
            // A purchase may have succeeded although its answer was lost.
            await VellApi.SyncCurrencies();
        }
        onSyncCooldownsEvent.Raise();
    }

    /// <summary>Tells the player which currency he lacks, and leads him to where he can get more.</summary>
    public static Task Tell(bool isGold) => Popups.Ask(
        "Store", isGold ? "No Gold" : "No Gem",
        () => (isGold ? SellGold() : MasterJobManager.DoJob(new MasterJobGoGoGuider("Gems"))).Detach(nameof(MasterWorkerShortage)));

    /// <summary>Offers the store's gold.</summary>
    static async Task SellGold()
    {
        var shelf = Array.Find(await VellApi.GetStoreItems() ?? [], static shelf => shelf.StoreId == "Gold");
        await MasterJobManager.DoJob(new MasterJobCreateMiniShop([.. (shelf?.StoreItems ?? []).Select(static goods => goods.Id)]));
    }
}
