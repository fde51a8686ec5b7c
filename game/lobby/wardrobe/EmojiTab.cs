using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>Lets the player choose the emojis that he can send in a match.</summary>
public sealed class EmojiTab(EmojiPage page, WardrobeWindow window) : BaseTab(page)
{
    readonly string[] bag = [.. Enumerable.Repeat("", EmojiData.BagSlots)];
    ItemObject[] owned = [];

    /// <summary>The saved bag, to notice changes; empty until it is loaded.</summary>
    string loaded = "";

    /// <summary>An emoji for which the player still has to choose a place.</summary>
    string waiting = "";

    /// <summary>Index of the place that a second touch will empty.</summary>
    int? toRemove;

    public override void Init()
    {
        foreach (var (slot, button) in page.Slots.Index()) button.Pressed = () => Touch(slot);
    }

    public override void Active()
    {
        EventTracerExtensions.AddEvent("Tap Emojie tab in customization");
        base.Active();
    }

    /// <summary>Shows the saved bag. If there is none, it contains the first emojis that the player owns.</summary>
    public async Task Load(ItemObject[] emojis)
    {
        owned = emojis;
        Array.Fill(bag, "");
        (waiting, toRemove) = ("", null);
        foreach (var emoji in await Stored())
            // The backend refuses a bag with emojis that the player no longer owns.
            if (emoji.bagIndex is >= 0 and < EmojiData.BagSlots && Array.Exists(owned, item => item.ItemId == emoji.outfitId))
                bag[emoji.bagIndex] = emoji.outfitId;
        loaded = GetJson();
        Show();
    }

    /// <summary>Sorted by class, the rarest last.</summary>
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
                waiting.Length > 0 ? SlotSelectStatus.Replace : slot == toRemove ? SlotSelectStatus.Remove : SlotSelectStatus.None);
        page.Owned.DestroyChildrenNow();
        foreach (var item in owned.OrderBy(static emoji => Class(emoji).Index))
            page.Owned.Add(new Tile(item.ItemId, new Image(item.Icon?.Path) { Size = new(130) }, item.DisplayName, Class(item).Colour)
            {
                IsChosen = bag.Contains(item.ItemId), Pressed = () => AddToBag(item.ItemId),
            });
    }

    void Touch(int slot)
    {
        if (waiting.Length > 0) (bag[slot], waiting) = (waiting, "");
        else if (slot == toRemove) (bag[slot], toRemove) = ("", null);
        else toRemove = bag[slot].Length > 0 ? slot : null;
        Show();
    }

    /// <summary>Puts an emoji into the first free place; if there is none, the player chooses one.</summary>
    void AddToBag(string id)
    {
        if (Array.IndexOf(bag, id) is >= 0 and var at)
        {
            window.Say(page.Slots[at], "تکراری");
            return;
        }
        var free = Array.IndexOf(bag, "");
        (waiting, toRemove) = (free < 0 ? id : "", null);
        if (free >= 0) bag[free] = id;
        Show();
    }
}
