namespace Tarnwick.Characters;

/// <summary>Puts pieces of outfits on a character and takes them off.</summary>
public sealed class WorkerCustomization(IEntity entity, ItemApplyData[] parts, string customJson) : BaseEntityWorker(entity)
{
    static readonly OutfitSlotType[] removable =
    [
        OutfitSlotType.Hair, OutfitSlotType.Glass, OutfitSlotType.Helmet, OutfitSlotType.Mask, OutfitSlotType.Back, OutfitSlotType.Cape,
        OutfitSlotType.Earrings, OutfitSlotType.Beard, OutfitSlotType.UpperArmor, OutfitSlotType.WeaponMainHand,
        OutfitSlotType.WeaponOffHand, OutfitSlotType.Shield, OutfitSlotType.Gun,
    ];

    OutfitCustom? own;
    Likeness shown;

    public string CustomJson { get; } = customJson;

    /// <summary>Turns the character into this person. His face stays whatever he wears.</summary>
    public void Become(OutfitCustom person)
    {
        own = person;
        RemoveLegalItems();
        for (var index = 0; index < person.slots.Length; index++) ApplyNewItem(person.slots[index], person.id, index, "");
    }

    /// <summary>Gives the character a player's looks and clothes.</summary>
    public async Task Resemble(Likeness player)
    {
        shown = player;
        if (player.Person is { } person) Become(person);
        // Meanwhile a row of a list may have been reused for another player.
        if (player.Outfit is { Length: > 0 } outfit && await StoredOutfit.Read(outfit) is { } pieces && shown == player) Wear(pieces);
    }

    /// <summary>Replaces all clothes with these pieces.</summary>
    public void Wear(IEnumerable<WornPiece> pieces)
    {
        RemoveLegalItems();
        foreach (var piece in pieces) ApplyNewItem(piece.Slot, piece.OutfitId, piece.Index, piece.UniqueId);
    }

    public ItemApplyData? FindByKey(OutfitSlotType key) => Array.Find(parts, part => part.key == key);

    public bool HaveItemEquip(OutfitSlotType slotType, string outfitId) =>
        FindByKey(slotType) is { value.Length: > 0 } part && part.outfitId == outfitId;

    public bool HaveItemEquip(OutfitSlotType slotType) => FindByKey(slotType) is { value.Length: > 0, outfitId.Length: > 0 };

    /// <summary>Puts on a piece in place of the part's present one. Fails for a piece without pictures.</summary>
    public bool ApplyNewItem(OutfitSlot slot, string outfitId, int index, string uniqueId)
    {
        if (slot.elements is null || FindByKey(slot.type) is not { } part) return false;
        RemoveItem(slot.type);
        if (!Show(part, slot)) return true;
        (part.outfitId, part.index, part.uniqueId) = (outfitId, index, uniqueId);
        return true;
    }

    /// <summary>Takes a piece off, if that is allowed for this part.</summary>
    public void RemoveItem(OutfitSlotType key)
    {
        if (RemoveIsLegal(key) && FindByKey(key) is { } part) Clear(part);
    }

    /// <summary>Takes off everything, and puts the character's own face back on.</summary>
    public void RemoveLegalItems()
    {
        foreach (var part in parts) Clear(part);
        foreach (var slot in own?.slots ?? [])
            if (!RemoveIsLegal(slot.type) && FindByKey(slot.type) is { } part) Show(part, slot);
    }

    public bool RemoveIsLegal(OutfitSlotType key) => removable.Contains(key);

    /// <summary>The stored form of what the character wears.</summary>
    public string GetCustomsJson() => JsonHelper.ToJson([.. parts.Select(static part => new CustomData(part.key, part.outfitId, part.index))]);

    /// <summary>Shows a piece's pictures on the part's layers; false if it has none.</summary>
    static bool Show(ItemApplyData part, OutfitSlot slot)
    {
        var shown = false;
        foreach (var (layers, sprite) in part.value.Zip(slot.elements ?? []))
        {
            if (sprite is null) continue;
            foreach (var layer in layers.sRenders) layer.Show(sprite, slot.color);
            shown = true;
        }
        return shown;
    }

    static void Clear(ItemApplyData part)
    {
        foreach (var layer in part.value.SelectMany(static layers => layers.sRenders)) layer.Show(null);
        (part.outfitId, part.index, part.uniqueId) = ("", -1, "");
    }
}
