namespace Tarnwick.Engine;

/// <summary>The colour of a surface, or a gradient from top to bottom.</summary>
public readonly record struct Fill(Colour Top, Colour Bottom)
{
    public static implicit operator Fill(Colour colour) => new(colour, colour);

    public bool IsClear => Top.Alpha == 0 && Bottom.Alpha == 0;
}

public readonly record struct Border(Colour Colour, float Width = 3);

/// <summary>A soft shadow, slightly below its surface.</summary>
public readonly record struct Shadow(Colour Colour, float Blur, float Drop = 0);

/// <summary>How a picture fits a surface.</summary>
public enum Fit
{
    /// <summary>Shows the whole picture, as large as possible.</summary>
    Contain,
    /// <summary>Fills the panel, cut off where it doesn't fit.</summary>
    Cover,
    Stretch,
    /// <summary>Repeats the picture at its own size.</summary>
    Tile,
    /// <summary>Keeps the corners' size and stretches the rest.</summary>
    Slices,
}

/// <summary>The look of a surface, shared by many panels.</summary>
public record PanelStyle
{
    public Fill Fill { get; init; }
    public Border Border { get; init; }
    public Shadow Shadow { get; init; }

    /// <summary>The visible side of a thick surface, and its height.</summary>
    public Border Edge { get; init; }

    /// <summary>Radius of the corners; a large one makes round ends.</summary>
    public float Radius { get; init; }

    /// <summary>Space between the sides and the children.</summary>
    public Edges Padding { get; init; }

    /// <summary>A picture above the colour.</summary>
    public string? Picture { get; init; }
    public Fit Fit { get; init; } = Fit.Cover;
    public Colour Tint { get; init; } = Colour.White;

    /// <summary>The picture's borders that <see cref="Fit.Slices"/> doesn't stretch.</summary>
    public Edges Slices { get; init; }
}
