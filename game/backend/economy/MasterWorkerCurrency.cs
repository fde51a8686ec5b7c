namespace Tarnwick.Backend;

/// <summary>Keeps the player's balances of gems, gold and energy.</summary>
sealed class MasterWorkerCurrency : VellMasterWorker
{
    CurrencyInfo[] currencies = [];

    public override void ActiveMasterWorker()
    {
        AtLogin<Balances>("currency", SetCurrencies);
        MasterBroadcast.SubscripBroadcast(this, (VellSyncProfileEvent profile) =>
            SetCurrencies(profile.ResponseData.Read<Balances>("currency")));
        Serve((VellSyncCurrenciesJob job) => Post("GetCurrency", Player, job, reply => SetCurrencies(reply.Currency!)));
        Serve((VellGetCurrenciesJob _) => new VellGetCurrenciesJobCallback(currencies));
        Serve((VellAddCurrencyJob job) => Post("AddCurrency", Player, job, reply => SetCurrencies(reply.Currency!)));
        Serve((VellJobGetFreeGoldWithCoolDown job) => Post("TakeRewardRequest", Player, job));
    }

    void SetCurrencies(Balances told)
    {
        currencies = told.Infos;
        MasterBroadcast.Broadcast(new VellCurrencyChangedEvent(currencies)).Detach(this);
    }
}
