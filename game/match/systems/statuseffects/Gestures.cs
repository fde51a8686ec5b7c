namespace Tarnwick.Match.Systems;

/// <summary>Gestures that players can show each other: the signs known to every phone, and the emojis.</summary>
public sealed class Gestures(IEnumerable<string> emojis)
{
    readonly HashSet<string> names =
    [
        StatusEffectsData.LIKE, StatusEffectsData.DISLIKE, StatusEffectsData.TARGET, StatusEffectsData.COVER, .. emojis,
    ];

    public Gestures() : this(DataFile.ReadFolder<ItemObject>("items").Values.Where(static item => item.Catalog == "Emo").Select(static item => item.ItemId)) { }

    public bool Contains(BaseStatusEffect effect) => names.Contains(effect.StatusName);
}
