namespace Tarnwick.Services.Api;

/// <summary>How often somebody may do a thing: so often at once, and then once in each span of time.</summary>
sealed class Allowance<T>(Desk desk, int atOnce, TimeSpan span) where T : notnull
{
    /// <summary>Whoever has rested for long is remembered no longer than others need the room.</summary>
    const int MostKnown = 10_000;

    readonly Dictionary<T, (double Left, DateTime At)> known = [];

    double LeftTo(T who) => known.TryGetValue(who, out var last) ? Math.Min(atOnce, last.Left + (desk.Now - last.At) / span) : atOnce;

    public void Take(T who)
    {
        if (!TryTake(who)) throw new Refusal(VellErrorCode.TryLater);
    }

    public bool TryTake(T who)
    {
        var left = LeftTo(who);
        if (left < 1) return false;
        if (known.Count >= MostKnown)
            foreach (var rested in known.Keys.Where(one => LeftTo(one) >= atOnce).ToArray()) known.Remove(rested);
        known[who] = (left - 1, desk.Now);
        return true;
    }
}
