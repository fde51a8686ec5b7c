namespace Tarnwick.Framework;

/// <summary>How a modifier changes a stat. The numbers are the default order of application.</summary>
public enum StatModType { Flat = 100, PercentAdd = 200, PercentMult = 300 }

/// <param name="Order">Modifiers with lower values are applied first.</param>
/// <param name="Source">Who has added it, and can remove all of his modifiers at once.</param>
public sealed record StatModifier(float Value, StatModType Type, int Order, object? Source = null)
{
    public StatModifier(float value, StatModType type, object? source = null) : this(value, type, (int)type, source) { }
}

/// <summary>A number changed by modifiers.</summary>
public sealed class BaseStat(float baseValue = 0)
{
    readonly List<StatModifier> modifiers = [];

    public float BaseValue { get; set; } = baseValue;

    public float Value
    {
        get
        {
            var (value, percent) = (BaseValue, 0f);
            var ordered = modifiers.OrderBy(static mod => mod.Order).ToArray();
            for (var i = 0; i < ordered.Length; i++)
                switch (ordered[i].Type)
                {
                    case StatModType.Flat:
                        value += ordered[i].Value;
                        break;
                    case StatModType.PercentMult:
                        value *= 1 + ordered[i].Value;
                        break;
                    case StatModType.PercentAdd:
                        // Percentages next to each other are added up before they are applied.
                        percent += ordered[i].Value;
                        if (i + 1 < ordered.Length && ordered[i + 1].Type is StatModType.PercentAdd) break;
                        value *= 1 + percent;
                        percent = 0;
                        break;
                }
            return (float)Math.Round((double)value, 4);
        }
    }

    public void AddModifier(StatModifier mod) => modifiers.Add(mod);

    /// <summary>Removes exactly this modifier, not an equal one from another source.</summary>
    public bool RemoveModifier(StatModifier mod)
    {
        var place = modifiers.FindIndex(one => ReferenceEquals(one, mod));
        if (place >= 0) modifiers.RemoveAt(place);
        return place >= 0;
    }

    public bool RemoveAllModifiersFromSource(object source) => modifiers.RemoveAll(mod => ReferenceEquals(mod.Source, source)) > 0;
}

public sealed record StatInfo(string Id, BaseStat Stat);

public sealed record StatHandler(IReadOnlyList<StatInfo> StatInfos)
{
    /// <summary>The first stat whose id contains this text.</summary>
    public BaseStat? GetStat(string id) => StatInfos.FirstOrDefault(info => info.Id.Contains(id, StringComparison.Ordinal))?.Stat;
}

public static class StatExtensions
{
    /// <summary>JSON with the present values of the stats by id.</summary>
    public static string ToJson(this StatHandler handler)
    {
        var values = new JsonObject();
        foreach (var (id, stat) in handler.StatInfos) values.Add(id, stat.Value);
        return values.ToString();
    }

    public static JsonObject FromJson(string text) => (JsonObject?)VellSimpleJson.DeserializeObject(text) ?? [];
}

/// <summary>The stats of one item.</summary>
public sealed record StatsItemGroup(string ItemId, StatInfo[] Stats)
{
    public StatInfo? FindStatWithId(string statName) => Array.Find(Stats, info => info.Id.Contains(statName, StringComparison.Ordinal));
}

/// <summary>The stats of a catalogue's items, and the default ones without any item.</summary>
public sealed record StatsCatalogGroup(string CatalogName, StatsItemGroup[] ItemGroup, StatInfo[] DefaultStats)
{
    public StatInfo? FindStatWithId(string itemId, string statName) =>
        Array.Find(ItemGroup, group => group.ItemId.Contains(itemId, StringComparison.Ordinal))?.FindStatWithId(statName);
}

/// <summary>Stats that items change. A part of an id is enough to find them.</summary>
public sealed class StatsDataBase : Asset
{
    public required StatsCatalogGroup[] DefaultStats { get; init; }

    public StatsCatalogGroup? GetStatGroup(string catalogName) =>
        Array.Find(DefaultStats, group => group.CatalogName.Contains(catalogName, StringComparison.Ordinal));
}
