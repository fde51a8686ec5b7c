namespace Tarnwick.Lobby;

public enum PurchaseCallbackEnum { Done, AlreadyHaveItem, AlreadyHaveClass, ItemIsNotAvailable, Failed }

/// <summary>Sells one kind of goods, from the question to the player up to the confirmation.</summary>
public abstract class BasePurchaseHandler
{
    protected const string FeatureCatalog = "Feature";

    public abstract bool Serves(StoreItem item);
    public abstract Task<PurchaseCallbackEnum> Purchase(StoreItem item, ItemObject definition);

    /// <summary>Whether the player already owns an item of the same class. Another one would have no further effect.</summary>
    protected static async Task<bool> HasClass(StoreItem item, ItemObject definition) =>
        item.Catalog == FeatureCatalog && (await MasterJobManager.DoJob(new MasterJobHaveActiveFeatureClass(definition.ItemClass))).Result;

    /// <summary>A perk can be bought again once it is over; all else is his for good.</summary>
    protected static async Task<PurchaseCallbackEnum> TellOwned(StoreItem item)
    {
        var owned = item.Catalog == FeatureCatalog ? PurchaseCallbackEnum.AlreadyHaveClass : PurchaseCallbackEnum.AlreadyHaveItem;
        await Popups.Tell("Store", $"{owned}");
        return owned;
    }

    protected static async Task<PurchaseCallbackEnum> TellUnavailable()
    {
        await Popups.Tell("Store", "ItemIsNotAvailable");
        return PurchaseCallbackEnum.ItemIsNotAvailable;
    }
}
