namespace Tarnwick.Engine;

/// <summary>One property on its way to a goal.</summary>
public sealed class Tween
{
    readonly double ticks;
    readonly Action<float> apply;
    readonly Func<float, float> ease;
    long passed;
    TaskCompletionSource<bool>? end;
    bool arrived;

    internal Tween(string property, double seconds, Action<float> apply, Func<float, float>? ease)
    {
        Property = property;
        ticks = seconds * TimeSpan.TicksPerSecond;
        this.apply = apply;
        this.ease = ease ?? Ease.Out;
    }

    public string Property { get; }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Its end, and whether it arrived: it does not when it is stopped or another takes its place.</summary>
    public Task<bool> End => IsRunning ? (end ??= new()).Task : Task.FromResult(arrived);

    /// <summary>Ends it where it is.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        end?.SetResult(false);
    }

    /// <summary>Takes it to its goal at once.</summary>
    public void Finish()
    {
        if (!IsRunning) return;
        IsRunning = false;
        arrived = true;
        try { apply(1); }
        finally { end?.SetResult(true); }
    }

    internal void Advance(long by)
    {
        if (!IsRunning) return;
        passed += by;
        if (passed >= ticks) Finish();
        else apply(ease((float)(passed / ticks)));
    }
}
