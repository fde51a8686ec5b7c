namespace Tarnwick.Match.Systems;

/// <summary>A number with limits that scripts give to entities. Its name is its id.</summary>
public sealed class Stat : Asset
{
    public Getter<double> min { get; init; } = 0;
    public Getter<double> max { get; init; } = 1;

    /// <summary>The stat's first value, also used for a reset.</summary>
    public Getter<double> initializeValue { get; init; } = 1;

    /// <summary>Stats of the same type can be set or reset together.</summary>
    public Getter<string> type { get; init; } = "";

    /// <summary>Whether an entity can have the stat several times.</summary>
    public Getter<bool> Stackable { get; init; } = false;
}

public sealed class RuntimeStat(Stat stat, string instanceId, string[] audiences) : Holding(stat.Name, instanceId, audiences)
{
    public Stat Stat => stat;
    public float Value { get; internal set; }
}
