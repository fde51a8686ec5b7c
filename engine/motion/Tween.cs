namespace Tarnwick.Engine;

/// <summary>The animation of one property.</summary>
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

    /// <summary>Returns true when the animation has arrived, and false when it was stopped or replaced.</summary>
    public Task<bool> End => IsRunning ? (end ??= new()).Task : Task.FromResult(arrived);

    /// <summary>Stops the animation where it is.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        end?.SetResult(false);
    }

    /// <summary>Jumps to the goal.</summary>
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
