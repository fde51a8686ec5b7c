namespace Tarnwick.Lobby;

/// <summary>Asks in which store this program is sold.</summary>
public readonly record struct MasterJobGetTargetMarket : IMasterJobArgs<MasterJobGetTargetMarketCallback>;
public readonly record struct MasterJobGetTargetMarketCallback(EnumMarketTarget TargetMarket) : IMasterJobCallback;

/// <summary>Asks whether there is an undecided payment for something.</summary>
public readonly record struct MasterJobSkuConsumed(string Sku) : IMasterJobArgs<MasterJobSkuConsumedCallback>;
public readonly record struct MasterJobSkuConsumedCallback(bool Consumed) : IMasterJobCallback;

/// <summary>A payment was begun or decided.</summary>
public sealed record PaymentsChangedEvent : IMasterWorkerArgs;

/// <summary>Opens the page where players rate the program.</summary>
public readonly record struct MasterJobRateUs : IMasterJobArgs;

/// <summary>Lets the player pay an invoice.</summary>
/// <param name="Sku">The gateway's name for the goods.</param>
/// <param name="ItemStoreId">The store's id for the goods.</param>
public readonly record struct MasterJobPurchaseProduct(
    bool IsPackage, string Sku, int Amount, int InvoiceId, string StoreId, EnumMarketTarget MarketTarget, string ItemStoreId, string ItemId, StoreItem? Item)
    : IMasterJobArgs<MasterJobPurchaseProductCallback>;
/// <param name="Token">Proves the payment.</param>
public readonly record struct MasterJobPurchaseProductCallback(bool Success, string ProductId, string Token, EnumMarketTarget MarketTarget)
    : IMasterJobCallback;
