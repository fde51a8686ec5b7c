namespace Tarnwick.Framework;

/// <summary>A named mark on an entity that stays until it is removed.</summary>
public class BaseStatusEffect(string applierId, string name, string statusGroup)
{
    public string ApplierId { get; set; } = applierId;
    public string StatusName { get; set; } = name;
    public string StatusGroup { get; set; } = statusGroup;

    /// <summary>When it was applied, in seconds since this process started.</summary>
    public float AddTime { get; set; } = (float)GameProcess.Current.Time;
}

/// <summary>A mark that ends by itself after some seconds.</summary>
public sealed class StatusEffectDurable(string applierId, string name, float duration, string statusGroup)
    : BaseStatusEffect(applierId, name, statusGroup)
{
    public float Duration { get; set; } = duration;
}

/// <summary>A mark that counts how often it was applied.</summary>
public sealed class StatusEffectStackable(string applierId, string name, string statusGroup) : BaseStatusEffect(applierId, name, statusGroup)
{
    public int Count { get; set; } = 1;
}

/// <summary>A mark that lists everybody who applied it, with repetitions.</summary>
public sealed class StatusEffectStackOwner(string applierId, string name, string statusGroup) : BaseStatusEffect(applierId, name, statusGroup)
{
    public List<string> appliers { get; } = [applierId];

    /// <summary>Seconds after which this applier's mark ends by itself. Phones are told of the end.</summary>
    public float Duration { get; init; } = float.PositiveInfinity;
}
