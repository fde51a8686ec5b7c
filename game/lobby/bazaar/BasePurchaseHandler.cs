namespace Tarnwick.Lobby;

public enum PurchaseCallbackEnum { Done, AlreadyHaveItem, AlreadyHaveClass, ItemIsNotAvailable, Failed }

/// <summary>Sells one kind of things, from the question whether the player wants it to the news that it is his.</summary>
public abstract class BasePurchaseHandler
{
    public abstract bool Serves(StoreItem item);
    public abstract Task<PurchaseCallbackEnum> Purchase(StoreItem item, ItemObject definition);

    protected static async Task<PurchaseCallbackEnum> TellUnavailable()
    {
        await Popups.Tell("Store", "ItemIsNotAvailable");
        return PurchaseCallbackEnum.ItemIsNotAvailable;
    }
}
