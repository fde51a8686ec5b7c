namespace Tarnwick.Lobby;

/// <summary>Tells the player that he owns something new, and leads him to where he can use it.</summary>
static class GoodNews
{
    public static async Task Tell(ItemObject item)
    {
        var place = item.Catalog switch
        {
            "Emo" => ReferenceTag.EmojiCustom,
            "giftcode" => ReferenceTag.GiftCode,
            "Outfit" or "Weapon" => ReferenceTag.OutfitBundleCustom,
            _ => ReferenceTag.None,
        };
        // A code is for somebody else, so the text tells what to do with it.
        var isForOthers = item.Catalog == "giftcode";
        var leads = GameProcess.Current.Scenes.Find<MasterWorkerReferenceManager>()?.Leads(place) == true;
        await MasterJobManager.DoJob(new MasterJobShowStoreProductPurchase(
            "Store", isForOthers ? "Purchase GiftCode Success" : "Purchase Success", "", await Goods.Look(item), leads ? new("رخت‌کن", Go) : null, leads,
            HaveAlternative: true, isForOthers ? "" : item.DisplayName, GemPrice: true));

        void Go()
        {
            EventTracerExtensions.AddEvent("tap link to customization after purchase");
            MasterJobManager.DoJob(new MasterJobGoToReference(place)).Detach(nameof(GoodNews));
        }
    }
}
