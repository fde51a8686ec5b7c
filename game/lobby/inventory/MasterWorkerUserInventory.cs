namespace Tarnwick.Lobby;

/// <summary>Answers questions about the player's items and balances. The backend decides; this is only a copy.</summary>
public sealed class MasterWorkerUserInventory : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<VirtualCurrencyChangedEvent> currencyChangedEvents = new();
    public readonly MasterWorkerEvent<UserItemsChangedEvent> itemsChangedEvents = new();

    ServerVirtualCurrency[] currencies = [];
    Item[] items = [];

    public override async Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobUserHaveItem job) =>
            new MasterJobUserHaveItemCallback(items.Any(item => item.Catalog == job.CatalogVersion && item.ItemId == job.ItemId)));
        MasterJobManager.SubscriptJob(this, (MasterJobUserHaveItemCount job) =>
            new MasterJobUserHaveItemCountCallback(items.Count(item => item.ItemId == job.ItemId) >= job.Count));
        MasterJobManager.SubscriptJob(this, async (MasterJobGetUserItems job) => new MasterJobGetUserItemsCallback(await Objects(job.CatalogVersion, items)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetCurrency job) => new MasterJobGetCurrencyCallback(FindCurrency(job.Currency)?.Value ?? 0));
        MasterJobManager.SubscriptJob(this, (MasterJobAddOrSubtractCurrency _) => new MasterJobAddOrSubtractCurrencyCallback(false, [.. currencies]));
        // The result arrives as an event, like all changes of what the player owns.
        MasterJobManager.SubscriptJob(this, (MasterJobSyncInventoryAndCurrency _) => (Task)VellApi.SyncInventory());
        MasterBroadcast.SubscripBroadcast(this, (VellInventoryChangedEvent changed) => SetItems(changed.Items));
        MasterBroadcast.SubscripBroadcast(this, (VellCurrencyChangedEvent changed) => SetCurrency(changed.Currencies));
        if (await VellApi.GetInventories() is { } known) SetItems(known);
        SetCurrency(await VellApi.GetCurrencies() ?? []);
    }

    void SetItems(Item[] told)
    {
        items = told;
        itemsChangedEvents.Raise(new(told));
    }

    void SetCurrency(CurrencyInfo[] told)
    {
        currencies = [.. told.Select(static balance => new ServerVirtualCurrency(balance.CurrencyName, balance.Amount))];
        currencyChangedEvents.Raise(new(currencies));
    }

    ServerVirtualCurrency? FindCurrency(string key) => Array.Find(currencies, balance => balance.Key == key);

    /// <summary>Definitions of the owned items, a copy for each, so that two equal ones can be distinguished.</summary>
    static async Task<ItemObject[]> Objects(string catalogue, Item[] owned)
    {
        var found = new List<ItemObject>();
        foreach (var item in owned)
        {
            if ((await MasterJobManager.DoJob(new MasterJobGetAsset(item.ItemId, EnumItemType.ItemObject))).Asset is not ItemObject known)
                Process.Log.Error("Inventory", $"The player owns the unknown item {item.ItemId}.");
            else if (known.Catalog == catalogue)
            {
                var copy = known.Copy<ItemObject>();
                (copy.Custom, copy.UniqId) = (item.CustomData ?? "", item.InstanceId);
                found.Add(copy);
            }
        }
        return [.. found];
    }
}
