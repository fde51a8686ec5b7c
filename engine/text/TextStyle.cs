namespace Tarnwick.Engine;

/// <summary>Where a text lies in the width: it starts on the right, as people read here.</summary>
public enum TextSide { Start, Centre, End }

/// <summary>Where a text lies in the height.</summary>
public enum TextVertical { Middle, Top, Bottom }

/// <summary>How a text looks. Sizes are units of the canvas.</summary>
public sealed record TextStyle(float Size = 44, int Weight = 400, Colour? Colour = null)
{
    /// <summary>The height of a line against what the letters need.</summary>
    public float LineHeight { get; init; } = 1;

    /// <summary>Whether a text takes up the same room in both styles.</summary>
    internal bool LaysOutLike(TextStyle other) => this with { Colour = null } == other with { Colour = null };
}
