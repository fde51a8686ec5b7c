namespace Tarnwick.Lobby;

/// <summary>How what can be had is seen. Clothes have no pictures of their own: somebody wears them.</summary>
static class Goods
{
    public static async Task<Picture?> Look(ItemObject? item) =>
        item is null ? null : VellResources.GetSprite(item.Icon) ?? (await Model(item, size: 1))?.Below<FigureImage>().First().Figure.Picture;

    /// <summary>None for what can't be worn.</summary>
    public static async Task<Face?> Model(ItemObject item, float size)
    {
        if (item.Catalog != "Outfit" || (await MasterJobManager.DoJob(new MasterJobGetAsset(item.ItemId, EnumItemType.OutfitCustom))).Asset is not OutfitCustom outfit) return null;
        var face = new Face(size, Palette.Border);
        if (outfit.IsPerson)
        {
            face.Figure.Become(outfit);
            return face;
        }
        // Clothes without a head are seen on the player himself, one piece of each kind.
        if (new Likeness(VellApi.UniqueId, (await VellApi.GetProfile())?.Display.Gender ?? "", null).Person is { } me) face.Figure.Become(me);
        foreach (var (at, slot) in outfit.slots.Index().DistinctBy(static piece => piece.Item.type)) face.Figure.ApplyNewItem(slot, outfit.id, at, "");
        return face;
    }
}
