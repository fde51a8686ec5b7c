namespace Tarnwick.Lobby;

/// <summary>Shows the player's balances wherever the lobby has a place for them.</summary>
public sealed class MasterWorkerCurrencyHud : MasterWorkerAsync
{
    bool synced;

    // Each shows the same figure.
    public required IReadOnlyList<Action<string>> textGold { get; init; }
    public required IReadOnlyList<Action<string>> textGem { get; init; }
    public required IReadOnlyList<Action<string>> textEnergy { get; init; }

    public override async Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (VellCurrencyChangedEvent changed) => Show(changed.Currencies));
        Show(await VellApi.GetCurrencies() ?? []);
        if (!synced) SyncCurrencies().Detach(this);
    }

    /// <summary>Asks for them anew. They come as news; a failure changes nothing.</summary>
    public async Task SyncCurrencies()
    {
        if (VellApi.UniqueId.Length > 0) synced |= await VellApi.SyncCurrencies() is { Length: > 0 };
    }

    void Show(CurrencyInfo[] balances)
    {
        foreach (var (currency, amount) in balances)
            foreach (var text in currency switch
            {
                CurrenciesData.CURRENCY_GOLD => textGold,
                CurrenciesData.CURRENCY_GEM => textGem,
                CurrenciesData.CURRENCY_ENERGY => textEnergy,
                _ => [],
            })
                text($"{amount}");
    }
}
