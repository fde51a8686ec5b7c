namespace Tarnwick.Lobby;

public enum PurchaseCallbackEnum { Done, AlreadyHaveItem, AlreadyHaveClass, ItemIsNotAvailable, Failed }

/// <summary>Sells one kind of things, from the question whether the player wants it to the news that it is his.</summary>
public abstract class BasePurchaseHandler
{
    public abstract bool Serves(StoreItem item);
    public abstract Task<PurchaseCallbackEnum> Purchase(StoreItem item, ItemObject definition);

    /// <summary>Whether he has what opens the same part of the house: one more would open nothing.</summary>
    protected static async Task<bool> HasClass(StoreItem item, ItemObject definition) =>
        item.Catalog == "Feature" && (await MasterJobManager.DoJob(new MasterJobHaveActiveFeatureClass(definition.ItemClass))).Result;

    protected static async Task<PurchaseCallbackEnum> TellOwned()
    {
        await Popups.Tell("Store", "AlreadyHaveClass");
        return PurchaseCallbackEnum.AlreadyHaveClass;
    }

    protected static async Task<PurchaseCallbackEnum> TellUnavailable()
    {
        await Popups.Tell("Store", "ItemIsNotAvailable");
        return PurchaseCallbackEnum.ItemIsNotAvailable;
    }
}
