namespace Tarnwick.Engine;

/// <summary>A stretch of text with a look of its own; what it leaves open follows the label.</summary>
public sealed record TextSpan(string Text)
{
    public Colour? Colour { get; init; }
    public int? Weight { get; init; }

    /// <summary>Its size against the label's.</summary>
    public float Scale { get; init; } = 1;
}
