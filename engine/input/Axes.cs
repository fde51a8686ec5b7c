namespace Tarnwick.Engine;

/// <summary>A value from two opposite keys or buttons. The one pressed last counts.</summary>
public abstract class PressedAxis
{
    /// <summary>From -1 to 1.</summary>
    public float Value { get; set; }

    public bool Positive { get; private set; }
    public bool Negative { get; private set; }

    /// <summary>If both are pressed, they cancel each other out.</summary>
    public void SetPositiveAndNegative(bool positive, bool negative) => (Positive, Negative) = (positive, negative);

    public void PressedPositive() => (Positive, Negative) = (true, false);
    public void PressedNegative() => (Positive, Negative) = (false, true);
    public void UnpressedPositive() => Positive = false;
    public void UnpressedNegative() => Negative = false;

    /// <summary>Must be called once a frame by the owner.</summary>
    public abstract void Tick();
}

/// <summary>Changes at once.</summary>
public sealed class CustomRawAxis : PressedAxis
{
    public override void Tick() => Value = Positive == Negative ? 0 : Positive ? 1 : -1;
}

/// <summary>Changes gradually, by these amounts a second.</summary>
public sealed class CustomAxis(float increaseDelta = 1, float dencreaseDelta = 1) : PressedAxis
{
    public override void Tick()
    {
        var seconds = (float)GameProcess.Current.FrameTime;
        var goal = Positive == Negative ? 0 : Positive ? 1 : -1;
        // Reversing has to slow down first. Letting go slows down more at higher values.
        var step = seconds * (goal == 0 ? dencreaseDelta * (1 + Math.Abs(Value)) : goal * Value < 0 ? increaseDelta + dencreaseDelta : increaseDelta);
        Value = Value < goal ? Math.Min(goal, Value + step) : Math.Max(goal, Value - step);
    }
}
