namespace Tarnwick.Lobby;

/// <summary>Shows the player's balances in the lobby.</summary>
public sealed class MasterWorkerCurrencyHud : MasterWorkerAsync
{
    bool synced;

    // All labels that show the player's gold.
    public required IReadOnlyList<Action<string>> textGold { get; init; }
    public required IReadOnlyList<Action<string>> textGem { get; init; }
    public required IReadOnlyList<Action<string>> textEnergy { get; init; }

    public override Task ActiveMasterWorker()
    {
        if (!synced) SyncCurrencies().Detach(this);
        // Founding and upgrading a group cost gems, even if the answer was lost.
        MasterBroadcast.SubscripBroadcast(this, (SocialGroupCreatedEvent _) => SyncCurrencies());
        MasterBroadcast.SubscripBroadcast(this, (SocialGroupUpdatedEvent _) => SyncCurrencies());
        return Task.CompletedTask;
    }

    /// <summary>Loads the balances again. They arrive as an event; a failure changes nothing.</summary>
    public async Task SyncCurrencies()
    {
        if (VellApi.UniqueId.Length > 0) synced |= await VellApi.SyncCurrencies() is { Length: > 0 };
    }

    public void BalancesChanged(VirtualCurrencyChangedEvent changed)
    {
        foreach (var (currency, amount) in changed.Currencies)
            foreach (var text in currency switch
            {
                CurrenciesData.CURRENCY_GOLD => textGold,
                CurrenciesData.CURRENCY_GEM => textGem,
                CurrenciesData.CURRENCY_ENERGY => textEnergy,
                _ => [],
            })
                text(currency == CurrenciesData.CURRENCY_ENERGY ? $"{amount}" : Money.Number(amount));
    }
}
