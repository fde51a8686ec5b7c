namespace Tarnwick.Lobby;

/// <summary>Sells for real money.</summary>
public sealed class GemPurchaseHandler : BasePurchaseHandler
{
    public override bool Serves(StoreItem item) => item.PurchasePrice == CurrenciesData.CURRENCY_REAL_MONEY;

    public override async Task<PurchaseCallbackEnum> Purchase(StoreItem item, ItemObject definition)
    {
        if (await HasClass(item, definition)) return await TellOwned(item);
        var shown = (int)CurrenciesData.GetRealMoney(item);
        EventTracerExtensions.AddEvent("Tap Gem Packages", item.Id, shown);
        var market = (await MasterJobManager.DoJob(new MasterJobGetTargetMarket())).TargetMarket;
        var invoice = await Waiting.For(() => VellApi.CreateInvoice(item.ItemStoreId, (int)market));
        if (invoice.ErrorCode == VellErrorCode.ItemIsNotAvailable) return await TellUnavailable();
        if (invoice.ErrorCode == VellErrorCode.AlreadyHaveItem) return await TellOwned(item);
        if (!invoice.Success)
        {
            await MasterWorkerIap.TellUnreachable();
            return PurchaseCallbackEnum.Failed;
        }
        var payment = await MasterJobManager.DoJob(new MasterJobPurchaseProduct(
            IsPackage: false, item.Id, invoice.PriceOr(shown), invoice.InvoiceId, item.StoreId, market, item.ItemStoreId, item.Id, item));
        EventTracerExtensions.AddEvent(payment.Success ? "Success Gem Purchase" : "Unsuccess Gem Purchase", item.Id, shown);
        return payment.Success ? PurchaseCallbackEnum.Done : PurchaseCallbackEnum.Failed;
    }
}
