namespace Tarnwick.Engine;

/// <summary>A key with a name for its purpose. The owner must call <see cref="Tick"/> once a frame.</summary>
public abstract class BaseInputKey : Asset
{
    public required string inputName { get; init; }

    /// <summary>Carries the name.</summary>
    public event Action<string>? OnEventInput;

    public abstract void Tick();

    public void TriggerInput() => OnEventInput?.Invoke(inputName);
}

public sealed class InputKeyDown : BaseInputKey
{
    public required Key key { get; init; }

    public override void Tick()
    {
        if (GameProcess.Current.The<Input>().WentDown(key)) TriggerInput();
    }
}

public sealed class InputKeyUp : BaseInputKey
{
    public required Key key { get; init; }

    public override void Tick()
    {
        if (GameProcess.Current.The<Input>().WentUp(key)) TriggerInput();
    }
}

/// <summary>A direction with a name for its purpose. The owner must call <see cref="Tick"/> once a frame.</summary>
public abstract class BaseInputAxis : Asset
{
    public required string inputName { get; init; }
    public float value { get; private set; }

    /// <summary>Carries the name and the new value.</summary>
    public event Action<string, float>? OnEventInput;

    public abstract void Tick();

    public virtual void SetValue(float newValue)
    {
        value = newValue;
        OnEventInput?.Invoke(inputName, value);
    }
}

/// <summary>A direction set by two arrow keys: -1, 0 or 1.</summary>
public sealed class InputAxisRaw : BaseInputAxis
{
    /// <summary>"Horizontal" or "Vertical"; empty for none.</summary>
    public string axisName { get; init; } = "";

    public override void Tick()
    {
        var keys = GameProcess.Current.The<Input>();
        if (axisName.Length > 0) SetValue(axisName is "Horizontal" ? Way(Key.Right, Key.Left) : axisName is "Vertical" ? Way(Key.Up, Key.Down) : 0);

        int Way(Key positive, Key negative) => (keys.IsHeld(positive) ? 1 : 0) - (keys.IsHeld(negative) ? 1 : 0);
    }

    /// <summary>Raises the event only for changes.</summary>
    public override void SetValue(float newValue)
    {
        if (newValue != value) base.SetValue(newValue);
    }
}
