namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncStoresJobCallback> SyncShop() => Ask(new VellSyncStoresJob());
    public static async Task<Store[]> GetStoreItems() => (await Ask(new VellGetStoreItemsJob())).Store;

    /// <summary>Buys something for gems or gold. Balances and inventory must be loaded again afterwards.</summary>
    /// <param name="requestId">Repeat it if an answer was lost: the purchase is made only once.</param>
    public static Task<VellBuyItemJobCallback> TryToBuyItem(string storeItemId, string storeScheduleId, string shop, string itemId, string requestId = "") =>
        Ask(new VellBuyItemJob(storeItemId, storeScheduleId, shop, itemId, requestId));

    // A purchase for real money has three steps: an invoice here, the payment at the market, and its token back here.

    public static Task<VellCreateInvoiceJobCallback> CreateInvoice(string storeItemId, int targetMarket) =>
        Ask(new VellCreateInvoiceJob(storeItemId, targetMarket));
    public static Task<VellPurchaseGemJobCallback> Purchase(int invoiceId, string token) => Ask(new VellPurchaseGemJob(invoiceId, token));

    /// <summary>Delivers goods that were paid but never arrived.</summary>
    public static Task<VellRestorePurchaseJobCallback> RestorePurchase(int marketId, string token) =>
        Ask(new VellRestorePurchaseJob(marketId, token));

    /// <summary>Sells an item back at its value.</summary>
    public static Task<VellExchangeJobCallback> TryToExchange(string itemId) => Ask(new VellExchangeJob(itemId));

    /// <summary>Loads a market's names for the store's goods.</summary>
    public static Task<VellGetStoreItemPackagesJobCallback> GetStorePackages(int marketId) => Ask(new VellGetStoreItemPackagesJob(marketId));
}

/// <summary>The markets for real money. The backend knows them by number.</summary>
public enum EnumMarketTarget { ZarinPal = 4, SibApp = 5 }

/// <summary>A shelf of the store.</summary>
public sealed record Store(string StoreId, StoreItem[] StoreItems);

/// <param name="PurchasePrice">Currency of the price to pay: "GE" for gems, "GO" for gold, "RM" for real money.</param>
public sealed record StoreItem(
    [Key("id")] string ItemStoreId, string StoreScheduleId, [Key("item_id")] string Id, string ItemVersion, string Catalog, [Key("shop")] string StoreId,
    int Gem, int Gold, int Money, int Off, [Key("purchase_currency")] string PurchasePrice, Date RemainingTime,
    Colour CosmeticColor = default, string CosmeticText = "")
{
    /// <summary>The price in each currency, and under "OF" the discount.</summary>
    public Dictionary<string, int> Prices { get; } = new() { ["GE"] = Gem, ["GO"] = Gold, ["RM"] = Money, ["OF"] = Off };
}

public sealed record StoreItemPackage(string InternalId, string StorePackageId);

public readonly record struct VellSyncStoresJob : IMasterJobArgs<VellSyncStoresJobCallback>;
public readonly record struct VellSyncStoresJobCallback(bool Success, VellErrorCode ErrorCode, StoreItem[] Shop) : IVellAnswer;

public readonly record struct VellGetStoreItemsJob : IMasterJobArgs<VellGetStoreItemsJobCallback>;
public readonly record struct VellGetStoreItemsJobCallback(Store[] Store) : IMasterJobCallback
{
    public bool Success => Store is { Length: > 0 };
}

public readonly record struct VellBuyItemJob(string StoreItemId, string StoreScheduleId, string Shop, string ItemId, string RequestId = "")
    : IMasterJobArgs<VellBuyItemJobCallback>;
public readonly record struct VellBuyItemJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellCreateInvoiceJob([Key("store_item_id")] string ItemStoreId, [Key("market_id")] int TargetMarket)
    : IMasterJobArgs<VellCreateInvoiceJobCallback>;
public readonly record struct VellCreateInvoiceJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("invoice_info.invoice_id")] int InvoiceId, [Key("invoice_info.price")] int Price = 0) : IVellAnswer
{
    /// <summary>The price to pay. It may have changed since it was shown to the player.</summary>
    public int PriceOr(int shown) => Price > 0 ? Price : shown;

    public int InvoiceId { get; } = Success ? InvoiceId : -1;
    public string ErrorMessage => ErrorCode == VellErrorCode.PostFailed ? "مشکل در ارتباط" : "";
}

public readonly record struct VellPurchaseGemJob(int InvoiceId, string Token) : IMasterJobArgs<VellPurchaseGemJobCallback>;
public readonly record struct VellPurchaseGemJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer
{
    public string ErrorMessage => ErrorCode == VellErrorCode.PostFailed ? "مشکل در ارتباط" : "";
}

public readonly record struct VellRestorePurchaseJob(int MarketId, string Token) : IMasterJobArgs<VellRestorePurchaseJobCallback>;
public readonly record struct VellRestorePurchaseJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellExchangeJob(string ItemId) : IMasterJobArgs<VellExchangeJobCallback>;
public readonly record struct VellExchangeJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellGetStoreItemPackagesJob(int MarketId) : IMasterJobArgs<VellGetStoreItemPackagesJobCallback>;
public readonly record struct VellGetStoreItemPackagesJobCallback(bool Success, VellErrorCode ErrorCode, StoreItemPackage[] Packages)
    : IVellAnswer;
