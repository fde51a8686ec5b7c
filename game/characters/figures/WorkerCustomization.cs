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

    /// <summary>Makes it a person of its own, who keeps his face whatever he wears.</summary>
    public void Become(OutfitCustom person)
    {
        own = person;
        RemoveLegalItems();
        for (var index = 0; index < person.slots.Length; index++) ApplyNewItem(person.slots[index], person.id, index, "");
    }

    /// <summary>Makes it look like a player, in what he wears.</summary>
    public async Task Resemble(Likeness player)
    {
        shown = player;
        if (player.Person is { } person) Become(person);
        // A row of a list may show somebody else by the time that his clothes are found.
        if (player.Outfit is { Length: > 0 } outfit && await StoredOutfit.Read(outfit) is { } pieces && shown == player) Wear(pieces);
    }

    /// <summary>Puts these on, in place of all that can be taken off.</summary>
    public void Wear(IEnumerable<WornPiece> pieces)
    {
        RemoveLegalItems();
        foreach (var piece in pieces) ApplyNewItem(piece.Slot, piece.OutfitId, piece.Index, piece.UniqueId);
    }

    public ItemApplyData? FindByKey(OutfitSlotType key) => Array.Find(parts, part => part.key == key);

    public bool HaveItemEquip(OutfitSlotType slotType, string outfitId) =>
        FindByKey(slotType) is { value.Length: > 0 } part && part.outfitId == outfitId;

    public bool HaveItemEquip(OutfitSlotType slotType) => FindByKey(slotType) is { value.Length: > 0, outfitId.Length: > 0 };

    /// <summary>Puts a piece on, in place of what the part wore. A piece without pictures is refused.</summary>
    public bool ApplyNewItem(OutfitSlot slot, string outfitId, int index, string uniqueId)
    {
        if (slot.elements is null || FindByKey(slot.type) is not { } part) return false;
        RemoveItem(slot.type);
        if (!Show(part, slot)) return true;
        (part.outfitId, part.index, part.uniqueId) = (outfitId, index, uniqueId);
        return true;
    }

    /// <summary>Takes off what can be taken off.</summary>
    public void RemoveItem(OutfitSlotType key)
    {
        if (RemoveIsLegal(key) && FindByKey(key) is { } part) Clear(part);
    }

    /// <summary>Takes everything off. What nobody can be without is the character's own again.</summary>
    public void RemoveLegalItems()
    {
        foreach (var part in parts) Clear(part);
        foreach (var slot in own?.slots ?? [])
            if (!RemoveIsLegal(slot.type) && FindByKey(slot.type) is { } part) Show(part, slot);
    }

    public bool RemoveIsLegal(OutfitSlotType key) => removable.Contains(key);

    /// <summary>What it wears now, as it is stored for a player.</summary>
    public string GetCustomsJson() => JsonHelper.ToJson([.. parts.Select(static part => new CustomData(part.key, part.outfitId, part.index))]);

    /// <summary>Shows the pictures of a piece, as far as there are layers for them; false when it has none.</summary>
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
