namespace Tarnwick.Lobby;

/// <param name="PurchasedCallback">Called once the offer is bought, with its invoice and the payment's token.</param>
public readonly record struct ModuleShowOfferArgs(OfferInfo Info, Action<OfferInfo, int, string>? PurchasedCallback)
    : IModuleArgs<ModuleShowOfferCallback>;
public readonly record struct ModuleShowOfferCallback(bool Success) : IModuleCallback;

/// <summary>Shows an offer, and sells it if the player wants it.</summary>
public sealed class ModuleShowOffer : BaseModule<ModuleShowOfferArgs, ModuleShowOfferCallback>
{
    public override async Task<ModuleShowOfferCallback> Execute(ModuleShowOfferArgs iArgs)
    {
        var offer = iArgs.Info;
        var isHere = false;
        await MasterJobManager.DoJob(new MasterJobShowWaiter("Waiters", "Please Wait", () => isHere));
        var item = await Goods.Find(offer.ItemId);
        var picture = await DownloadExt.GetRemoteSprite(offer.OfferImagePath);
        isHere = true;
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "Offer", PopupGroupName.Offer, BackgroundButton: false,
            [() => OnPurchaseClicked(offer, iArgs.PurchasedCallback).Detach(nameof(ModuleShowOffer)), null],
            ["", item is null ? "" : $"{item.DisplayName}: {UiContentOffer.About(offer, item)}"], RButtonTexts: [Money.Text(offer.TotalPrice)], RImages: [picture],
            CustomDynamicData: [new("ExpiredTime", offer.ExpiredTime.CurrentRemaining().TotalTimePart)]));
        return new(true);
    }

    static async Task OnPurchaseClicked(OfferInfo offer, Action<OfferInfo, int, string>? purchased)
    {
        var market = (await MasterJobManager.DoJob(new MasterJobGetTargetMarket())).TargetMarket;
        var invoice = await VellApi.CreateInvoice(offer.PackId, (int)market);
        if (!invoice.Success)
        {
            GameProcess.Current.Log.Error("Offer", $"There is no invoice: {invoice.ErrorCode}");
            if (invoice.ErrorCode == VellErrorCode.ItemIsNotAvailable) await Popups.Tell("Store", "ItemIsNotAvailable");
            else await MasterWorkerIap.TellUnreachable();
            return;
        }
        var payment = await MasterJobManager.DoJob(new MasterJobPurchaseProduct(
            IsPackage: true, offer.ItemId, invoice.PriceOr(offer.TotalPrice), invoice.InvoiceId, "Null", market, offer.PackId, offer.ItemId, null));
        if (payment.Success) purchased?.Invoke(offer, invoice.InvoiceId, payment.Token);
    }
}
