namespace Tarnwick.Engine;

/// <summary>Horizontal alignment. The start is on the right.</summary>
public enum TextSide { Start, Centre, End }

/// <summary>Vertical alignment.</summary>
public enum TextVertical { Middle, Top, Bottom }

/// <summary>The look of a text. Sizes are in units of the canvas.</summary>
public sealed record TextStyle(float Size = 44, int Weight = 400, Colour? Colour = null)
{
    /// <summary>Line height relative to the font's own.</summary>
    public float LineHeight { get; init; } = 1;

    /// <summary>Whether a text has the same layout in both styles.</summary>
    internal bool LaysOutLike(TextStyle other) => this with { Colour = null } == other with { Colour = null };
}
