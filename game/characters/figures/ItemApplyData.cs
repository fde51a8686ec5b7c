namespace Tarnwick.Characters;

/// <summary>A part of a character, with its layers and the piece worn there.</summary>
public sealed class ItemApplyData(OutfitSlotType key, ItemElements[] value)
{
    public OutfitSlotType key { get; } = key;

    /// <summary>In the order of a piece's pictures.</summary>
    public ItemElements[] value { get; } = value;

    /// <summary>The outfit to which the worn piece belongs, and the piece's index in it; empty and -1 for none.</summary>
    public string outfitId { get; set; } = "";
    public int index { get; set; } = -1;

    /// <summary>The player's item that contains the piece.</summary>
    public string uniqueId { get; set; } = "";
}

/// <summary>Layers that always show the same picture.</summary>
public sealed record ItemElements(FigureLayer[] sRenders);

/// <summary>The stored form of a worn piece.</summary>
public sealed record CustomData(OutfitSlotType key, string outfitId, int index);
