using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>The thin bars that show the visible part of scrolled content, on the side where lines end.</summary>
static class ScrollMark
{
    const float thick = 8, gap = 6, ends = 8, shortest = 72;

    public static void Draw(Painter painter, Colour colour, Vector2 size, Vector2 position, Vector2 range, bool leftToRight)
    {
        if (range.Y >= .5f)
        {
            var (at, length) = Along(position.Y, range.Y, size.Y);
            painter.Box(new(leftToRight ? size.X - gap - thick : gap, at, thick, length), colour, thick / 2);
        }
        if (range.X >= .5f)
        {
            var (at, length) = Along(position.X, range.X, size.X);
            painter.Box(new(leftToRight ? at : size.X - at - length, size.Y - gap - thick, length, thick), colour, thick / 2);
        }
    }

    /// <summary>The bar's position and length. Beyond an end it gets shorter.</summary>
    static (float At, float Length) Along(float position, float range, float window)
    {
        var room = window - 2 * ends;
        var beyond = position < 0 ? -position : Math.Max(0, position - range);
        var length = Math.Max(shortest / 2, Math.Max(shortest, room * window / (window + range)) - beyond);
        return (ends + (room - length) * Math.Clamp(position / range, 0, 1), length);
    }
}
