namespace Tarnwick.Lobby;

/// <summary>Asks through which market this program sells.</summary>
public readonly record struct MasterJobGetTargetMarket : IMasterJobArgs<MasterJobGetTargetMarketCallback>;
public readonly record struct MasterJobGetTargetMarketCallback(EnumMarketTarget TargetMarket) : IMasterJobCallback;

/// <summary>Asks whether something has been ordered and its payment isn't decided yet.</summary>
public readonly record struct MasterJobSkuConsumed(string Sku) : IMasterJobArgs<MasterJobSkuConsumedCallback>;
public readonly record struct MasterJobSkuConsumedCallback(bool Consumed) : IMasterJobCallback;

/// <summary>A payment was begun or decided.</summary>
public sealed record PaymentsChangedEvent : IMasterWorkerArgs;

/// <summary>Opens the page on which players rate the program.</summary>
public readonly record struct MasterJobRateUs : IMasterJobArgs;

/// <summary>Lets the player pay an invoice at a market.</summary>
/// <param name="Sku">What the market calls it.</param>
/// <param name="ItemStoreId">What the store calls it.</param>
public readonly record struct MasterJobPurchaseProduct(
    bool IsPackage, string Sku, int Amount, int InvoiceId, string StoreId, EnumMarketTarget MarketTarget, string ItemStoreId, string ItemId, StoreItem? Item)
    : IMasterJobArgs<MasterJobPurchaseProductCallback>;
/// <param name="Token">Proves the payment.</param>
public readonly record struct MasterJobPurchaseProductCallback(bool Success, string ProductId, string Token, EnumMarketTarget MarketTarget)
    : IMasterJobCallback;
