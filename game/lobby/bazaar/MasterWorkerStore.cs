namespace Tarnwick.Lobby;

/// <summary>Shows the store, and sells its goods. The backend sets the prices; a phone only says what the player wants.</summary>
public sealed class MasterWorkerStore(BazaarPage page) : MasterWorkerAsync
{
    const string Deals = "Daily Deals";

    readonly BasePurchaseHandler[] _purchaseHandlers = [new GemPurchaseHandler(), new StoreProductPurchaseHandler()];
    readonly HashSet<string> selling = [];
    bool isBuilt;
    Routine? countdown, preparing;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobGetStoreItem job) => new MasterJobGetStoreItemCallback(
            (await Stores()).SelectMany(static store => store.StoreItems).FirstOrDefault(item => item.Id == job.StoreItemId)));
        MasterJobManager.SubscriptJob(this, (MasterJobCreateMiniShop job) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "MiniShop", "MiniShopShow", PopupGroupName.MiniShop, BackgroundButton: true, [],
            CustomDynamicData: [new("ItemsCount", job.Ids.Length), .. job.Ids.Select(static (id, at) => new CustomDynamicData($"StoreItemId{at}", id))])));
        MasterJobManager.SubscriptJob(this, (MasterJobOnStoreContentClicked job) => { Sell(job.Item).Detach(this); });
        MasterBroadcast.SubscripBroadcast(this, (PaymentsChangedEvent _) => CheckStore().Detach(this));
        return Task.CompletedTask;
    }

    static async Task<Store[]> Stores() => await VellApi.GetStoreItems() ?? [];

    /// <summary>Goods are drawn only when their page is opened, because their figures take longer than the rest of the menu.</summary>
    public void ShowPage()
    {
        if (isBuilt) return;
        isBuilt = true;
        CreateStores().Detach(this);
    }

    async Task CreateStores()
    {
        countdown?.Stop();
        preparing?.Stop();
        var stores = await Stores();
        if (stores.Length == 0)
        {
            isBuilt = false;
            page.Note.Offline(() => SyncShop().Detach(this));
            return;
        }
        page.Note.Clear();
        foreach (var section in page.Sections)
        {
            var products = new List<UiContentStoreProduct>();
            foreach (var item in Array.Find(stores, store => store.StoreId == section.Shop)?.StoreItems ?? [])
                if (await UiContentStoreProduct.Of(item) is { } product)
                {
                    product.Pressed = () => { if (!product.Bought) Sell(item).Detach(this); };
                    products.Add(product);
                }
            section.Show(products);
        }
        preparing = Run(Prepare);
        // Deals that were told without any time left would be asked for again and again.
        if (Array.Find(stores, static store => store.StoreId == Deals) is { StoreItems: [{ RemainingTime.IsNegative: false } first, ..] })
            countdown = Run(me => CountDown(me, page.Sections.First(static section => section.Shop == Deals).Time, first.RemainingTime));
    }

    /// <summary>Draws the figures in advance, so that scrolling doesn't wait for them.</summary>
    async Task Prepare(Routine me)
    {
        foreach (var product in page.Sections.SelectMany(static section => section.Products).ToArray())
        {
            await me.NextFrame();
            product.Canvas?.Prepare(product);
        }
    }

    async Task CountDown(Routine me, Label time, Date left)
    {
        await me.EachSecond(() =>
        {
            var now = left.CurrentRemaining();
            time.Text = TimeLeft.Clock(now);
            return time.Active = !now.IsNegative;
        });
        SyncShop().Detach(this);
    }

    /// <summary>After a failure, the old goods stay, and the next visit tries again.</summary>
    async Task SyncShop()
    {
        isBuilt = (await VellApi.SyncShop()).Success;
        if (isBuilt) await CreateStores();
    }

    /// <summary>Marks what the player owns: that changes by purchases and gifts, and when a perk is over.</summary>
    public void ItemsChanged(UserItemsChangedEvent changed) => CheckStore().Detach(this);

    async Task CheckStore()
    {
        foreach (var product in page.Sections.SelectMany(static section => section.Products).ToArray()) await product.Check();
    }

    /// <summary>A second touch on the same goods is ignored.</summary>
    async Task Sell(StoreItem item)
    {
        if (!selling.Add(item.ItemStoreId)) return;
        try { await SellOne(item); }
        finally { selling.Remove(item.ItemStoreId); }
    }

    async Task SellOne(StoreItem item)
    {
        if (await Goods.Find(item.Id) is not { } definition) return;
        switch (await _purchaseHandlers.First(handler => handler.Serves(item)).Purchase(item, definition))
        {
            // He may have bought it on another phone.
            case PurchaseCallbackEnum.Done or PurchaseCallbackEnum.AlreadyHaveItem or PurchaseCallbackEnum.AlreadyHaveClass:
                await Waiting.For(Renew);
                break;
            case PurchaseCallbackEnum.ItemIsNotAvailable: await SyncShop(); break;
        }

        async Task<bool> Renew()
        {
            await MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency());
            await VellApi.SyncCurrencies();
            return true;
        }
    }
}
