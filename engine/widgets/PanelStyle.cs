namespace Tarnwick.Engine;

/// <summary>What covers a surface: one colour, or a run from the top to the bottom.</summary>
public readonly record struct Fill(Colour Top, Colour Bottom)
{
    public static implicit operator Fill(Colour colour) => new(colour, colour);

    public bool IsClear => Top.Alpha == 0 && Bottom.Alpha == 0;
}

public readonly record struct Border(Colour Colour, float Width = 3);

/// <summary>A soft shadow that falls a little below its surface.</summary>
public readonly record struct Shadow(Colour Colour, float Blur, float Drop = 0);

/// <summary>How a picture takes its place.</summary>
public enum Fit
{
    /// <summary>As large as it is seen whole.</summary>
    Contain,
    /// <summary>As small as nothing stays free.</summary>
    Cover,
    Stretch,
    /// <summary>Again and again in its own size.</summary>
    Tile,
    /// <summary>Its corners keep their size, the rest stretches between them.</summary>
    Slices,
}

/// <summary>The look of a surface, named once and worn by many panels.</summary>
public record PanelStyle
{
    public Fill Fill { get; init; }
    public Border Border { get; init; }
    public Shadow Shadow { get; init; }

    /// <summary>The side of a thick surface, as high as it is seen below the face.</summary>
    public Border Edge { get; init; }

    /// <summary>The roundness of the corners; a large one makes round ends.</summary>
    public float Radius { get; init; }

    /// <summary>What stays free between the sides and the children.</summary>
    public Edges Padding { get; init; }

    /// <summary>A picture above the fill.</summary>
    public string? Picture { get; init; }
    public Fit Fit { get; init; } = Fit.Cover;
    public Colour Tint { get; init; } = Colour.White;

    /// <summary>The sides of the picture that <see cref="Fit.Slices"/> leaves as they are.</summary>
    public Edges Slices { get; init; }
}
