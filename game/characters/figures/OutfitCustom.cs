using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Characters;

/// <summary>A whole set of clothes, or a single piece.</summary>
public enum OutfitClass { Single, Bundle }

/// <summary>An item with which players customise their character.</summary>
public interface ICustom
{
    /// <summary>The item's catalogue in the store.</summary>
    string Group { get; }

    /// <summary>The item that unlocks it.</summary>
    string Id { get; }
    string DisplayName { get; }
}

/// <summary>Something that a character can wear. A worn piece is stored by the outfit's id and the piece's index.</summary>
public sealed class OutfitCustom : Asset, ICustom, IChecked
{
    /// <summary>Parts that can't be taken off, and that every person needs.</summary>
    static readonly OutfitSlotType[] face =
        [OutfitSlotType.Body, OutfitSlotType.Ear, OutfitSlotType.Eye, OutfitSlotType.Eyebrows, OutfitSlotType.Mouth];

    public OutfitClass outfitClass { get; init; }
    [RegularExpression(@"1-[1-4]-0-\d+")] public required string id { get; init; }
    public required string displayName { get; init; }
    public required OutfitSlot[] slots { get; init; }

    /// <summary>For persons: "Female" or "Male", as in a profile.</summary>
    public string gender { get; init; } = "";

    string ICustom.Group => "Outfit";
    string ICustom.Id => id;
    string ICustom.DisplayName => displayName;

    /// <summary>Whether this is a complete person who can sit at a table.</summary>
    public bool IsPerson => Array.Exists(slots, static slot => slot.type == OutfitSlotType.Head);

    /// <summary>The stored form of this outfit with all its pieces worn.</summary>
    public string ToJson() => JsonHelper.ToJson([.. slots.Select((slot, index) => new CustomData(slot.type, id, index))]);

    public IEnumerable<Fault> Faults()
    {
        foreach (var part in IsPerson ? face.Except(slots.Select(static slot => slot.type)) : [])
            yield return new($"a person needs a piece of the type {part}", nameof(slots));
        for (var index = 0; index < slots.Length; index++)
        {
            if (slots[index] is { type: OutfitSlotType.Helmet, elements.Length: not 4 })
                yield return new("a hat's fourth picture is the shape in which hair is seen under it, or null when it leaves the hair free",
                    nameof(slots), index);
            foreach (var picture in slots[index].elements?.OfType<VellResourcesImage>() ?? [])
                if (Content.Find("pictures", picture.Path, ".svg", ".png") is null && !GameProcess.Current.The<Pictures>().Downloaded.ContainsKey(picture.Path))
                    yield return new($"there is no picture \"{picture.Path}\"", nameof(slots), index);
        }
    }
}

/// <summary>A piece of an outfit: the pictures and the colour for one part of the character.</summary>
public sealed record OutfitSlot
{
    public required OutfitSlotType type { get; init; }
    public VellResourcesImage? spriteIcon { get; init; }

    /// <summary>A picture for each layer of the part, from back to front. Null leaves the layer as it is.</summary>
    public VellResourcesImage?[]? elements { get; init; }
    public Colour color { get; init; } = Colour.White;
}

/// <summary>An emoji that a player can throw.</summary>
public sealed class EmoOutfit : Asset, ICustom
{
    public required string id { get; init; }
    public required string displayName { get; init; }
    public VellResourcesObject? icon { get; init; }
    public VellResourcesObject? emoObject { get; init; }

    string ICustom.Group => "Emo";
    string ICustom.Id => id;
    string ICustom.DisplayName => displayName;
}
