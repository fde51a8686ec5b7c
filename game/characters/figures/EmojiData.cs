namespace Tarnwick.Characters;

/// <summary>What is stored of one slot of a player's emoji bag; an empty id leaves it free.</summary>
public sealed record EmojiData(bool isLock, int bagIndex, string outfitId)
{
    /// <summary>How many fit into the bag.</summary>
    public const int BagSlots = 6;
}
