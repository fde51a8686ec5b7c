namespace Tarnwick.Engine;

/// <summary>A direction out of two keys or buttons: the one that was pressed last counts, until it is let go.</summary>
public abstract class PressedAxis
{
    /// <summary>From -1 to 1.</summary>
    public float Value { get; set; }

    public bool Positive { get; private set; }
    public bool Negative { get; private set; }

    public void PressedPositive() => (Positive, Negative) = (true, false);
    public void PressedNegative() => (Positive, Negative) = (false, true);
    public void UnpressedPositive() => Positive = false;
    public void UnpressedNegative() => Negative = false;

    /// <summary>Called once a frame by whoever owns it.</summary>
    public abstract void Tick();
}

/// <summary>Is all there at once.</summary>
public sealed class CustomRawAxis : PressedAxis
{
    public override void Tick() => Value = Positive ? 1 : Negative ? -1 : 0;
}

/// <summary>Comes and goes softly, by so much in a second.</summary>
public sealed class CustomAxis(float increaseDelta = 1, float dencreaseDelta = 1) : PressedAxis
{
    public override void Tick()
    {
        var seconds = (float)GameProcess.Current.FrameTime;
        var goal = Positive ? 1 : Negative ? -1 : 0;
        // Whoever turns round has to stop first; whoever lets go is the more slowed down the faster he is.
        var step = seconds * (goal == 0 ? dencreaseDelta * (1 + Math.Abs(Value)) : goal * Value < 0 ? increaseDelta + dencreaseDelta : increaseDelta);
        Value = Value < goal ? Math.Min(goal, Value + step) : Math.Max(goal, Value - step);
    }
}
