namespace Tarnwick.Match.Systems;

/// <summary>A number with bounds that scripts give to entities; its name is its id.</summary>
public sealed class Stat : Asset
{
    public Getter<double> min { get; init; } = 0;
    public Getter<double> max { get; init; } = 1;

    /// <summary>What it begins with, and what a reset brings back.</summary>
    public Getter<double> initializeValue { get; init; } = 1;

    /// <summary>Stats of one type can be set or reset together.</summary>
    public Getter<string> type { get; init; } = "";

    /// <summary>An entity may hold several of it.</summary>
    public Getter<bool> Stackable { get; init; } = false;
}

/// <summary>A stat that an entity has.</summary>
public sealed class RuntimeStat(Stat stat, string instanceId, string[] audiences) : Holding(stat.Name, instanceId, audiences)
{
    public Stat Stat => stat;
    public float Value { get; internal set; }
}
