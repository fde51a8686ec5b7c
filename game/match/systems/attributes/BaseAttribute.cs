namespace Tarnwick.Match.Systems;

/// <summary>A named amount that an entity has, such as energy, bullets or health.</summary>
public sealed class BaseAttribute(string attributeName, float current, float max)
{
    public readonly Signal<BaseAttribute> OnAttributeChangedEvent = new();

    public string AttributeName { get; } = attributeName;
    public float Current { get; private set; } = current;
    public float Max { get; } = max;

    /// <summary>Never exceeds the maximum.</summary>
    public void Increase(float value) => Set(Math.Min(Current + value, Max));

    /// <summary>Never goes below zero.</summary>
    public void Decrease(float value) => Set(Math.Max(Current - value, 0));

    /// <summary>Takes any value, even one beyond the limits.</summary>
    public void Set(float value)
    {
        Current = value;
        OnAttributeChangedEvent.Raise(this);
    }

    public bool Have(float value) => Current >= value;
}
