namespace Tarnwick.Characters;

/// <summary>The stored contents of a slot in a player's emoji bag. With an empty id the slot is free.</summary>
public sealed record EmojiData(bool isLock, int bagIndex, string outfitId)
{
    /// <summary>Number of slots in the bag.</summary>
    public const int BagSlots = 6;
}
