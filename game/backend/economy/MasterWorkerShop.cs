namespace Tarnwick.Backend;

/// <summary>Keeps the store's goods, and sends the player's purchases.</summary>
sealed class MasterWorkerShop : VellMasterWorker
{
    Store[] stores = [];

    public override void ActiveMasterWorker()
    {
        AtLogin<StoreItem[]>("shop", SetItems);
        Serve((VellSyncStoresJob job) => Post("GetShop", Client, job, reply => SetItems(reply.Shop)));
        Serve((VellGetStoreItemsJob _) => new VellGetStoreItemsJobCallback(stores));
        Serve((VellBuyItemJob job) => Post("TryToBuy", Client, job));
        Serve((VellExchangeJob job) => Post("TryToExchange", Player, job));
        Serve((VellCreateInvoiceJob job) => Post("RequestToCreateInvoice", Client, job));
        Serve((VellPurchaseGemJob job) => Post("RequestToCompleteInvoice", Client, job));
        Serve((VellRestorePurchaseJob job) => Post("RestorePurchase", Client, job));
        Serve((VellGetStoreItemPackagesJob job) => Post("GetStorePackages", Player, job));
    }

    void SetItems(StoreItem[] items) =>
        stores = [.. items.GroupBy(static item => item.StoreId).Select(static store => new Store(store.Key, [.. store]))];
}
