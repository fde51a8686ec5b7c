namespace Tarnwick.Lobby;

/// <summary>Shows the offers that are valid for this player, and sells them.</summary>
public sealed class MasterWorkerOfferHud(Row contentParents) : MasterWorkerAsync
{
    Routine? countdown;

    public override Task ActiveMasterWorker()
    {
        ModulesHandler = new(new ModuleShowOffer());
        MasterJobManager.SubscriptJob(this, (MasterJobSyncPlayerOffers _) => { SyncOffers().Detach(this); });
        Greet().Detach(this);
        return Task.CompletedTask;

        async Task Greet()
        {
            await Later.WhenDrawn();
            await SyncOffers();
        }
    }

    /// <summary>Without an answer, the old offers stay.</summary>
    async Task SyncOffers()
    {
        if (VellApi.UniqueId.Length == 0 || await VellApi.SyncOffers() is not { Success: true, OfferInfos: { } offers }) return;
        var cards = new List<UiContentOffer>();
        foreach (var offer in offers)
            cards.Add(new(offer, await Goods.Find(offer.ItemId), await DownloadExt.GetRemoteSprite(offer.OfferImagePath))
            {
                Pressed = () => ModulesHandler!.ModuleRequest(new ModuleShowOfferArgs(offer, null)).Detach(this),
            });
        countdown?.Stop();
        contentParents.DestroyChildrenNow();
        foreach (var card in cards) contentParents.Add(card);
        countdown = Run(me => me.EachSecond(() => cards.Aggregate(false, static (any, card) => card.CountDown() | any)));
    }
}
