namespace Tarnwick.Characters;

/// <summary>One part of a character: its layers, and the piece that it wears.</summary>
public sealed class ItemApplyData(OutfitSlotType key, ItemElements[] value)
{
    public OutfitSlotType key { get; } = key;

    /// <summary>In the order of a piece's pictures.</summary>
    public ItemElements[] value { get; } = value;

    /// <summary>The outfit whose piece is worn, and the piece's place there; empty and -1 for none.</summary>
    public string outfitId { get; set; } = "";
    public int index { get; set; } = -1;

    /// <summary>The owned item that the piece came from.</summary>
    public string uniqueId { get; set; } = "";
}

/// <summary>Layers that always show the same picture.</summary>
public sealed record ItemElements(FigureLayer[] sRenders);

/// <summary>What is stored of a worn piece.</summary>
public sealed record CustomData(OutfitSlotType key, string outfitId, int index);
