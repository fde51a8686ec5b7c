namespace Tarnwick.Engine;

/// <summary>A part of a text with its own look. Values that aren't set come from the label.</summary>
public sealed record TextSpan(string Text)
{
    public Colour? Colour { get; init; }
    public int? Weight { get; init; }

    /// <summary>Size relative to the label's.</summary>
    public float Scale { get; init; } = 1;
}
