namespace Tarnwick.Lobby;

/// <summary>Tells the player that he owns something new, and leads him to where he can use it.</summary>
static class GoodNews
{
    public static async Task Tell(ItemObject item)
    {
        var place = item.Catalog switch
        {
            "Emo" => ReferenceTag.EmojiCustom, "giftcode" => ReferenceTag.GiftCode, "Outfit" or "Weapon" => ReferenceTag.OutfitBundleCustom,
            _ => ReferenceTag.None,
        };
        var leads = GameProcess.Current.Scenes.Find<MasterWorkerReferenceManager>()?.Leads(place) == true;
        await MasterJobManager.DoJob(new MasterJobShowStoreProductPurchase(
            "Store", "Purchase Success", "", await Goods.Look(item), leads ? new("رخت‌کن", Go) : null, leads,
            HaveAlternative: true, item.DisplayName, GemPrice: true));

        void Go()
        {
            EventTracerExtensions.AddEvent("tap link to customization after purchase");
            MasterJobManager.DoJob(new MasterJobGoToReference(place)).Detach(nameof(GoodNews));
        }
    }
}
