namespace Tarnwick.Engine;

/// <summary>How often somebody may do a thing: so often at once, and then once in each span of time.</summary>
/// <param name="clock">Without one the time is that of the process.</param>
public sealed class Allowance(int atOnce, TimeSpan span, Func<TimeSpan>? clock = null)
{
    double spent;
    TimeSpan at;

    TimeSpan Now => clock?.Invoke() ?? new(GameProcess.Current.Now);

    double Spent => Math.Max(0, spent - (Now - at) / span);

    /// <summary>Whether he may do it as often as somebody new.</summary>
    public bool IsWhole => Spent == 0;

    public bool TryTake()
    {
        (spent, at) = (Spent, Now);
        if (spent + 1 > atOnce) return false;
        spent++;
        return true;
    }
}

/// <summary>The same for each of many.</summary>
public sealed class Allowance<T>(int atOnce, TimeSpan span, Func<TimeSpan>? clock = null) where T : notnull
{
    /// <summary>Whoever has rested for long is remembered no longer than others need the room.</summary>
    const int MostKnown = 10_000;

    readonly Dictionary<T, Allowance> known = [];

    public bool TryTake(T who)
    {
        if (known.TryGetValue(who, out var his)) return his.TryTake();
        if (known.Count >= MostKnown)
            foreach (var (other, allowance) in known)
                if (allowance.IsWhole) known.Remove(other);
        return (known[who] = new(atOnce, span, clock)).TryTake();
    }

    public void Forget(T who) => known.Remove(who);
}
