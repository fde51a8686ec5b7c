namespace Tarnwick.Engine;

/// <summary>Limits how often something may be done: a number of times at once, and after that once in each period.</summary>
/// <param name="clock">By default the process's time.</param>
public sealed class Allowance(int atOnce, TimeSpan span, Func<TimeSpan>? clock = null)
{
    double spent;
    TimeSpan lastTime;

    TimeSpan Now => clock?.Invoke() ?? new(GameProcess.Current.Now);

    /// <summary>How much is used up at the moment. A clock that was set back counts as time passed: nobody must wait until it catches up.</summary>
    double Spent => Math.Max(0, spent - (Now - lastTime).Duration() / span);

    /// <summary>Whether nothing is used up.</summary>
    public bool IsUnused => Spent == 0;

    public bool TryTake()
    {
        (spent, lastTime) = (Spent, Now);
        if (spent + 1 > atOnce) return false;
        spent++;
        return true;
    }
}

/// <summary>A separate limit for each of many keys.</summary>
public sealed class Allowance<T>(int atOnce, TimeSpan span, Func<TimeSpan>? clock = null) where T : notnull
{
    /// <summary>When there are more, keys that have nothing used up are forgotten.</summary>
    const int MostKnown = 10_000;

    readonly Dictionary<T, Allowance> known = [];

    public bool TryTake(T who)
    {
        if (known.TryGetValue(who, out var his)) return his.TryTake();
        if (known.Count >= MostKnown)
            foreach (var (other, allowance) in known)
                if (allowance.IsUnused) known.Remove(other);
        return (known[who] = new(atOnce, span, clock)).TryTake();
    }

    public void Forget(T who) => known.Remove(who);
}
