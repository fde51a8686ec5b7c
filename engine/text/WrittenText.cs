using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>The text of an input as it is laid out and seen.</summary>
sealed class WrittenText
{
    readonly TextLayout layout;

    /// <summary>What is shown has as many characters as the text itself.</summary>
    public WrittenText(string text, string shown, TextStyle style, TextSide side, float width)
    {
        Width = width;
        LeftToRight = PlainText.StartsLeftToRight(text);
        // The line end gives the caret a place in an empty text, and behind the last line end of any other.
        layout = new([new(shown + "\n")], style, side, LeftToRight, width);
        Carets = new(layout, text, LeftToRight);
    }

    public float Width { get; }
    public bool LeftToRight { get; }
    public Carets Carets { get; }
    public Vector2 Size => layout.Size;

    public void Paint(Painter painter, Vector2 at, Colour colour) => layout.Paint(painter, at, colour);

    /// <summary>Where the text begins in its area. One that is too long for it shows its beginning, or moves no further than the caret needs.</summary>
    public Vector2 Within(Vector2 area, TextSide side, bool isMultiLine, Vector2? before, Rect caret)
    {
        var free = area - Size;
        var x = free.X >= 0 ? free.X * TextLayout.ShareBefore(side) : Math.Clamp(before?.X ?? (LeftToRight ? 0 : free.X), free.X, 0);
        if (before is not null) x = Follow(x, caret.X, caret.X, area.X);
        if (!isMultiLine) return new(x, free.Y / 2);
        var y = Math.Clamp(before?.Y ?? 0, Math.Min(0, free.Y), 0);
        return new(x, before is null ? y : Follow(y, caret.Y, caret.Bottom, area.Y));
    }

    static float Follow(float origin, float from, float to, float room) => from + origin < 0 ? -from : to + origin > room ? room - to : origin;
}
