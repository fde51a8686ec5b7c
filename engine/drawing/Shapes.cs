using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A colour, written as 0xRRGGBB and an opacity.</summary>
public readonly record struct Colour(byte Red, byte Green, byte Blue, byte Alpha = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    public static Colour Of(uint rgb, float alpha = 1) =>
        new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, (byte)MathF.Round(alpha * 255));

    public Colour Fade(float alpha) => this with { Alpha = (byte)MathF.Round(Alpha * Math.Clamp(alpha, 0, 1)) };

    public static Colour Mix(Colour from, Colour to, float share)
    {
        byte Between(byte a, byte b) => (byte)MathF.Round(a + (b - a) * Math.Clamp(share, 0, 1));
        return new(Between(from.Red, to.Red), Between(from.Green, to.Green), Between(from.Blue, to.Blue), Between(from.Alpha, to.Alpha));
    }
}

/// <summary>A rectangle on the screen or a canvas. Y points down.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 at, Vector2 size) : this(at.X, at.Y, size.X, size.Y) { }

    public float Right => X + Width;
    public float Bottom => Y + Height;
    public Vector2 At => new(X, Y);
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public bool Holds(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Bottom;
    public Rect Shift(Vector2 by) => this with { X = X + by.X, Y = Y + by.Y };
    public Rect Less(Edges edges) => new(X + edges.Left, Y + edges.Top,
        Math.Max(0, Width - edges.Left - edges.Right), Math.Max(0, Height - edges.Top - edges.Bottom));
}

public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }
    public Edges(float sides, float ends) : this(sides, ends, sides, ends) { }

    public Vector2 Total => new(Left + Right, Top + Bottom);
}

/// <summary>The part of the parent to which a widget is attached, in fractions. If two sides differ, the widget stretches between them.</summary>
public readonly record struct Anchor(float Left, float Top, float Right, float Bottom)
{
    public static readonly Anchor
        TopLeft = At(0, 0), TopCentre = At(.5f, 0), TopRight = At(1, 0),
        Centre = At(.5f, .5f), MiddleRight = At(1, .5f),
        BottomLeft = At(0, 1), BottomCentre = At(.5f, 1), BottomRight = At(1, 1),
        Fill = new(0, 0, 1, 1), AcrossTop = new(0, 0, 1, 0), AcrossMiddle = new(0, .5f, 1, .5f), AcrossBottom = new(0, 1, 1, 1);

    public static Anchor At(float x, float y) => new(x, y, x, y);

    public Vector2 Middle => new((Left + Right) / 2, (Top + Bottom) / 2);
}
