namespace Tarnwick.Lobby;

/// <summary>Names and pictures of goods. Clothes are shown on a figure.</summary>
static class Goods
{
    /// <summary>Null if this version doesn't know the item.</summary>
    public static async Task<ItemObject?> Find(string id) =>
        (await MasterJobManager.DoJob(new MasterJobGetAsset(id, EnumItemType.ItemObject))).Asset as ItemObject;

    /// <summary>The item's name with its amount.</summary>
    public static string Name(ItemObject item, int amount) => amount > 1 ? $"{amount} {item.DisplayName}" : item.DisplayName;

    /// <summary>The icon for a catalogue, which wheels call by other names; null for an unknown one.</summary>
    public static string? Sign(string catalogue) => catalogue.ToLowerInvariant() switch
    {
        "gold" => "goods/gold",
        "gem" => "goods/gem",
        "ticket" or "energy" => "goods/ticket",
        "feature" or "booster" => "goods/tea-day",
        "emo" or "emoji" => "emojis/laugh",
        "outfit" or "bundle" => "icons/hanger",
        "giftcode" => "icons/gift",
        _ => null,
    };

    public static async Task<Picture?> Look(ItemObject? item)
    {
        if (item?.Icon is { } icon && (await MasterJobManager.DoJob(new MasterJobGetAssetFromVellResource(icon, EnumItemType.Sprite))).Asset is Picture picture)
            return picture;
        return item is null ? null : (await Model(item, size: 1))?.Below<FigureImage>().First().Figure.Picture;
    }

    /// <summary>A figure that wears the item; null if it can't be worn.</summary>
    public static async Task<Face?> Model(ItemObject item, float size)
    {
        if (item.Catalog != "Outfit"
            || (await MasterJobManager.DoJob(new MasterJobGetAsset(item.ItemId, EnumItemType.OutfitCustom))).Asset is not OutfitCustom outfit) return null;
        var face = new Face(size, Palette.Border);
        if (outfit.IsPerson)
        {
            face.Figure.Become(outfit);
            return face;
        }
        // Clothes without a head are shown on the player's own figure, one piece of each kind.
        if (new Likeness(VellApi.UniqueId, (await VellApi.GetProfile())?.Display.Gender ?? "", null).Person is { } me) face.Figure.Become(me);
        foreach (var (at, slot) in outfit.slots.Index().DistinctBy(static piece => piece.Item.type)) face.Figure.ApplyNewItem(slot, outfit.id, at, "");
        return face;
    }
}
