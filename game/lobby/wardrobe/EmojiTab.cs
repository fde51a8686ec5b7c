using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>Fills the bag from which the player throws emojis at the table.</summary>
public sealed class EmojiTab(EmojiPage page, WardrobeWindow window) : BaseTab(page)
{
    readonly string[] bag = [.. Enumerable.Repeat("", EmojiData.BagSlots)];
    ItemObject[] owned = [];

    /// <summary>The bag as it was when it was filled; empty before.</summary>
    string loaded = "";

    /// <summary>An emoji for which the player still has to make room.</summary>
    string waiting = "";

    /// <summary>The place that is emptied when it is touched once more.</summary>
    int? leaving;

    public override void Init()
    {
        foreach (var (slot, button) in page.Slots.Index()) button.Pressed = () => Touch(slot);
    }

    public override void Active()
    {
        EventTracerExtensions.AddEvent("Tap Emojie tab in customization");
        base.Active();
    }

    /// <summary>Shows the bag as it was kept last. Who has never filled one has the first that he owns.</summary>
    public async Task Load(ItemObject[] emojis)
    {
        owned = emojis;
        Array.Fill(bag, "");
        (waiting, leaving) = ("", null);
        foreach (var emoji in await Stored())
            // The backend refuses a bag that holds what isn't his any more.
            if (emoji.bagIndex is >= 0 and < EmojiData.BagSlots && Array.Exists(owned, item => item.ItemId == emoji.outfitId))
                bag[emoji.bagIndex] = emoji.outfitId;
        loaded = GetJson();
        Show();
    }

    /// <summary>The rarest stand last, in the colour of their class.</summary>
    static (int Index, Colour Colour) Class(ItemObject emoji) =>
        Array.FindIndex(OutfitPage.Classes, one => one.Class == emoji.ItemClass) is >= 0 and var known
            ? (known, OutfitPage.Classes[known].Colour) : (0, Palette.Border);

    async Task<IEnumerable<EmojiData>> Stored()
    {
        try
        {
            if (await VellApi.GetCustomData(PublicDataKeys.EmojiCustomJson) is { Length: > 0 } stored) return JsonHelper.FromJson<EmojiData>(stored);
        }
        catch (JsonException e) { GameProcess.Current.Log.Error("Emoji Bag", e.Message); }
        return owned.Take(EmojiData.BagSlots).Select(static (item, slot) => new EmojiData(false, slot, item.ItemId));
    }

    public bool IsChanged => loaded.Length > 0 && GetJson() != loaded;

    public string GetJson() => JsonHelper.ToJson([.. bag.Select(static (id, slot) => new EmojiData(false, slot, id))]);

    void Show()
    {
        foreach (var (slot, place) in page.Slots.Index())
            place.Show(
                Array.Find(owned, item => item.ItemId == bag[slot]),
                waiting.Length > 0 ? SlotSelectStatus.Replace : slot == leaving ? SlotSelectStatus.Remove : SlotSelectStatus.None);
        page.Owned.DestroyChildrenNow();
        foreach (var item in owned.OrderBy(static emoji => Class(emoji).Index))
            page.Owned.Add(new Tile(item.ItemId, new Image(item.Icon?.Path) { Size = new(130) }, item.DisplayName, Class(item).Colour)
            {
                IsChosen = bag.Contains(item.ItemId), Pressed = () => PutIn(item.ItemId),
            });
    }

    void Touch(int slot)
    {
        if (waiting.Length > 0) (bag[slot], waiting) = (waiting, "");
        else if (slot == leaving) (bag[slot], leaving) = ("", null);
        else leaving = bag[slot].Length > 0 ? slot : null;
        Show();
    }

    /// <summary>Into the first free place; without one the player chooses which.</summary>
    void PutIn(string id)
    {
        if (Array.IndexOf(bag, id) is >= 0 and var at)
        {
            window.Say(page.Slots[at], "تکراری");
            return;
        }
        var free = Array.IndexOf(bag, "");
        (waiting, leaving) = (free < 0 ? id : "", null);
        if (free >= 0) bag[free] = id;
        Show();
    }
}
