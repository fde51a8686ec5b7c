namespace Tarnwick.Lobby;

/// <summary>Helps whoever can't pay for his seat. As soon as he has enough gold, from wherever it came, he needs no more help.</summary>
public sealed class MasterWorkerShortage(NotEnoughGoldView view) : MasterWorkerAsync
{
    int gold;

    public override Task ActiveMasterWorker()
    {
        view.buttonClose.Pressed = view.Hide;
        view.buttonStore.Pressed = () =>
        {
            view.Hide();
            MasterJobManager.DoJob(new MasterJobGoGoGuider("Gems")).Detach(this);
        };
        MasterJobManager.SubscriptJob(this, async (MasterJobHelpWithGold job) => new MasterJobHelpWithGoldCallback(await Help(job.Price)));
        MasterBroadcast.SubscripBroadcast(this, (VellCurrencyChangedEvent changed) => Know(changed.Currencies));
        return Task.CompletedTask;
    }

    void Know(CurrencyInfo[] balances) => gold = Array.Find(balances, static balance => balance.CurrencyName == CurrenciesData.CURRENCY_GOLD)?.Amount ?? 0;

    async Task<bool> Help(int price)
    {
        Know(await VellApi.SyncCurrencies() is { Length: > 0 } balances ? balances : await VellApi.GetCurrencies());
        if (gold >= price) return true;
        view.Tell(gold, price);
        view.Show();
        await Wait.Until(() => gold >= price || view.IsHidden || IsDestroyed);
        view.Hide();
        return gold >= price;
    }
}
