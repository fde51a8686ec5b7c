namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads the balances; empty after a failure.</summary>
    public static async Task<CurrencyInfo[]> SyncCurrencies() => (await Ask(new VellSyncCurrenciesJob())).CurrencyInfos;
    public static async Task<CurrencyInfo[]> GetCurrencies() => (await Ask(new VellGetCurrenciesJob())).CurrencyInfos;
    public static Task<VellJobGetFreeGoldWithCoolDownCallback> FreeCoinWithCoolDown(string cooldownId) =>
        Ask(new VellJobGetFreeGoldWithCoolDown(cooldownId));

    /// <param name="currencyType">"GE", "GO" or "EG".</param>
    public static Task<VellAddCurrencyJobCallback> AddCurrency(string currencyType, int currencyAmount) =>
        Ask(new VellAddCurrencyJob(currencyType, currencyAmount));

    /// <summary>Loads the player's items; null after a failure, unlike an empty list.</summary>
    public static async Task<Item[]?> SyncInventory() => (await Ask(new VellSyncInventoryJob())).Items;
    public static async Task<Item[]?> GetInventories() => (await Ask(new VellGetInventoryJob())).Items;
}

/// <param name="CurrencyName">"GE" for gems, "GO" for gold, "EG" for energy.</param>
public sealed record CurrencyInfo(string CurrencyName, int Amount);

/// <summary>The balances in the backend's format.</summary>
public sealed record Balances(int Gem, int Gold, int Energy)
{
    public CurrencyInfo[] Infos { get; } = [new("GE", Gem), new("GO", Gold), new("EG", Energy)];
}

/// <summary>An item that the player owns.</summary>
public sealed record Item(
    string InstanceId, string ItemId, string Name, string Class, string Catalog, int HasExpiration, Date ExpireAt, Date Now, string? CustomData)
{
    public bool HasExpirationTime => HasExpiration != 0;

    /// <summary>Time left until the item expires, by the backend's clock.</summary>
    public Date Expiration { get; } = ExpireAt - Now;
}

public sealed record VellCurrencyChangedEvent(CurrencyInfo[] Currencies) : IMasterWorkerArgs;
public sealed record VellInventoryChangedEvent(Item[] Items) : IMasterWorkerArgs;

public readonly record struct VellSyncCurrenciesJob : IMasterJobArgs<VellSyncCurrenciesJobCallback>;
public readonly record struct VellSyncCurrenciesJobCallback(Balances? Currency) : IMasterJobCallback
{
    public CurrencyInfo[] CurrencyInfos => Currency?.Infos ?? [];
}

public readonly record struct VellGetCurrenciesJob : IMasterJobArgs<VellGetCurrenciesJobCallback>;
public readonly record struct VellGetCurrenciesJobCallback(CurrencyInfo[] CurrencyInfos) : IMasterJobCallback;

public readonly record struct VellAddCurrencyJob(string CurrencyType, int CurrencyAmount) : IMasterJobArgs<VellAddCurrencyJobCallback>;
public readonly record struct VellAddCurrencyJobCallback(bool Success, VellErrorCode ErrorCode, Balances? Currency) : IVellAnswer;

public readonly record struct VellJobGetFreeGoldWithCoolDown([Key("reward_id")] string CoolDownId)
    : IMasterJobArgs<VellJobGetFreeGoldWithCoolDownCallback>;
public readonly record struct VellJobGetFreeGoldWithCoolDownCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellSyncInventoryJob : IMasterJobArgs<VellSyncInventoryJobCallback>;
public readonly record struct VellSyncInventoryJobCallback([Key("inventory")] Item[]? Items) : IMasterJobCallback;

public readonly record struct VellGetInventoryJob : IMasterJobArgs<VellGetInventoryJobCallback>;
public readonly record struct VellGetInventoryJobCallback(Item[]? Items) : IMasterJobCallback;
