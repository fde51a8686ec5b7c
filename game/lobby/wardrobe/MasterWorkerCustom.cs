namespace Tarnwick.Lobby;

public enum CustomTabs { Customization, Emoji, GiftCode }

/// <summary>The screen on which the player dresses, fills his emoji bag and finds his gift codes.</summary>
public sealed class MasterWorkerCustom(WardrobeWindow view, MasterWorkerApplyCustomization mirror) : MasterWorkerAsync
{
    public readonly Signal onInitEvent = new(), onUnloadEvent = new();

    readonly OutfitTap outfits = new(view.Outfits, mirror);
    readonly EmojiTab emojis = new(view.Emojis, view);
    TabController? tabs;

    public override async Task ActiveMasterWorker()
    {
        tabs = new(-1, init: true, outfits, emojis, new GiftCodeTap(view.GiftCodes, view));
        foreach (var (tab, page) in new LobbyPage[] { view.Outfits, view.Emojis, view.GiftCodes }.Index()) page.Opener.Pressed = () => ChangeTab((CustomTabs)tab);
        view.Back.Pressed = () => Leave().Detach(this);
        view.buttonSave.Pressed = () => Save().Detach(this);
        view.buttonDiscard.Pressed = () => DiscardChanges().Detach(this);
        // There is nothing to save yet.
        view.Saving.Active = false;
        view.Show();
        // Hints about the menu would cover the clothes.
        await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true));
        var isLimited = await Waiting.For(static () => ThereIsLimit("Access Customization"));
        if (IsDestroyed) return;
        if (isLimited)
        {
            onUnloadEvent.Raise();
            return;
        }
        outfits.Own(await MasterWorkerApplyCustomization.Owned("Outfit"), await MasterWorkerApplyCustomization.Owned("Weapon"));
        await emojis.Load(await MasterWorkerApplyCustomization.Owned("Emo"));
        await Open(CustomTabs.Customization);
        onInitEvent.Raise();
    }

    /// <summary>Asks the backend whether a penalty forbids it. The player is told the reason.</summary>
    static async Task<bool> ThereIsLimit(string what) => (await MasterJobManager.DoJob(new MasterJobCheckLimitFor(what))).Result;

    public void StartEdit() => outfits.StartEdit();

    public void ChangeTab(CustomTabs tab) => Open(tab).Detach(this);

    async Task Open(CustomTabs tab)
    {
        if (tab is CustomTabs.GiftCode && await Waiting.For(static () => ThereIsLimit("Access GiftCode"))) return;
        tabs!.ActiveTab((int)tab);
        view.Saving.Active = tab is not CustomTabs.GiftCode;
    }

    /// <summary>Saves the changes of all pages and returns to the lobby. After a refusal the wardrobe stays open.</summary>
    async Task Save()
    {
        EventTracerExtensions.AddEvent("Tap Save customization");
        if (emojis.IsChanged && !await mirror.Keep(PublicDataKeys.EmojiCustomJson, emojis.GetJson())) return;
        if (mirror.IsChanged && !await mirror.Save()) return;
        view.Say(view.buttonSave, "ذخیره");
        await Leave();
    }

    async Task DiscardChanges()
    {
        await mirror.Restore();
        outfits.Refresh();
        await emojis.Load(await MasterWorkerApplyCustomization.Owned("Emo"));
    }

    async Task Leave()
    {
        EventTracerExtensions.AddEvent("Tap Customization Exit btn");
        view.Hide();
        await view.Settled;
        onUnloadEvent.Raise();
    }
}
