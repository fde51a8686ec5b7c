using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Characters;

/// <summary>A whole set of clothes, or a single piece.</summary>
public enum OutfitClass { Single, Bundle }

/// <summary>Something with which players make their character their own.</summary>
public interface ICustom
{
    /// <summary>The catalogue of the store in which it stands.</summary>
    string Group { get; }

    /// <summary>The item that unlocks it.</summary>
    string Id { get; }
    string DisplayName { get; }
}

/// <summary>What a character can wear. A worn piece is remembered by the outfit and its place there.</summary>
public sealed class OutfitCustom : Asset, ICustom, IChecked
{
    /// <summary>What nobody can take off, and so must have.</summary>
    static readonly OutfitSlotType[] face =
        [OutfitSlotType.Body, OutfitSlotType.Ear, OutfitSlotType.Eye, OutfitSlotType.Eyebrows, OutfitSlotType.Mouth];

    public OutfitClass outfitClass { get; init; }
    [RegularExpression(@"1-[1-4]-0-\d+")] public required string id { get; init; }
    public required string displayName { get; init; }
    public required OutfitSlot[] slots { get; init; }

    /// <summary>Of a person: "Female" or "Male", as in a profile.</summary>
    public string gender { get; init; } = "";

    string ICustom.Group => "Outfit";
    string ICustom.Id => id;
    string ICustom.DisplayName => displayName;

    /// <summary>A person from head to foot, ready to sit down at a table.</summary>
    public bool IsPerson => Array.Exists(slots, static slot => slot.type == OutfitSlotType.Head);

    /// <summary>This outfit worn with all its pieces, as it is stored for a player.</summary>
    public string ToJson() => JsonHelper.ToJson([.. slots.Select((slot, index) => new CustomData(slot.type, id, index))]);

    public IEnumerable<Fault> Faults()
    {
        foreach (var part in IsPerson ? face.Except(slots.Select(static slot => slot.type)) : [])
            yield return new($"a person needs a piece of the type {part}", nameof(slots));
        for (var index = 0; index < slots.Length; index++)
        {
            if (slots[index] is { type: OutfitSlotType.Helmet, elements.Length: not 4 })
                yield return new("a hat's fourth picture is the shape in which hair is seen under it, or null when it leaves the hair free", nameof(slots), index);
            foreach (var picture in slots[index].elements?.OfType<VellResourcesImage>() ?? [])
                if (Content.Find("pictures", picture.Path, ".svg", ".png") is null && !GameProcess.Current.The<Pictures>().Newer.ContainsKey(picture.Path))
                    yield return new($"there is no picture \"{picture.Path}\"", nameof(slots), index);
        }
    }
}

/// <summary>A piece of an outfit: what the layers of one part of the character show, and in which colour.</summary>
public sealed record OutfitSlot
{
    public required OutfitSlotType type { get; init; }
    public VellResourcesImage? spriteIcon { get; init; }

    /// <summary>One picture for each layer of the part, from the back to the front. An absent one leaves its layer as it is.</summary>
    public VellResourcesImage?[]? elements { get; init; }
    public Colour color { get; init; } = Colour.White;
}

/// <summary>What a player can throw into the round.</summary>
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
