namespace Tarnwick.Lobby;

/// <summary>Offers the player his waiting gifts, one after another.</summary>
public sealed class MasterWorkerGiftHud : MasterWorkerAsync
{
    /// <summary>Preference with the last version for which this phone got its gift.</summary>
    const string VersionGiftStatus = nameof(VersionGiftStatus);

    /// <summary>Gifts whose popup is waiting or shown.</summary>
    readonly HashSet<string> offered = [];

    public Signal onGiftClaimed { get; } = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSyncGiftData _) =>
        {
            // The gift comes before the narrator's waiting texts, which are dropped.
            await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true));
            CheckGift().Detach(this);
        });
        LoadAtStart().Detach(this);
        return Task.CompletedTask;
    }

    async Task LoadAtStart()
    {
        await Later.WhenDrawn();
        await CheckVersionGift();
        await Later.WhenFree(this);
        await CheckGift();
    }

    async Task CheckVersionGift()
    {
        var (preferences, version) = (Process.The<Preferences>(), VellApi.BuildNumber);
        if (preferences.Get(VersionGiftStatus, 0) == version) return;
        if ((await VellApi.GetProfile())?.Display is not { } me) return;
        var isNew = me.TotalRandomMatch + me.TotalPartyMatch == 0;
        // This phone has asked for gifts before, so its player is new only at these services. Other services may still owe him the gift.
        if (isNew && preferences.Has(VersionGiftStatus)) return;
        // A new player has begun with this version, and gets the gift only for the next one.
        if (isNew || (await VellApi.CheckVersionGift(version)).Success) preferences.Set(VersionGiftStatus, version);
    }

    public async Task CheckGift()
    {
        if (VellApi.UniqueId.Length == 0 || await VellApi.SyncGifts() is not { Success: true, GiftsInfo: { } gifts }) return;
        foreach (var gift in gifts)
        {
            if (IsDestroyed) return;
            if (!offered.Add(gift.GiftId)) continue;
            var item = await Goods.Find(gift.ItemId);
            var reason = (await MasterJobManager.DoJob(new MasterJobGetPopupMessage("Gift", $"For {gift.GiftType}"))).Message?.texts.FirstOrDefault();
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                "Gift", GetPopupName(gift), PopupGroupName.Gift, BackgroundButton: false, [() => OnClaimGift(gift.GiftId).Detach(this)],
                [reason?.GetText() ?? "", item is null ? $"{gift.Amount}" : Goods.Name(item, gift.Amount)], RImages: [await Goods.Look(item)]));
        }
    }

    static string GetPopupName(GiftInfo gift) => gift switch
    {
        { ItemType: "Currency", ItemId: "0" } => "Gift - Coin",
        { ItemType: "Currency", ItemId: "1" } => "Gift - Gem",
        { ItemType: "Currency" } => "Gift - Energy",
        _ => "Gift - Outfit",
    };

    async Task OnClaimGift(string giftId)
    {
        var answer = await VellApi.ClaimGift(giftId);
        // A gift that couldn't be taken is offered again.
        if (!answer.Success) offered.Remove(giftId);
        if (answer.ErrorCode == VellErrorCode.PostFailed) await MasterWorkerIap.TellUnreachable();
        await VellApi.SyncCurrencies();
        await VellApi.SyncInventory();
        if (answer.Success) onGiftClaimed.Raise();
    }
}
