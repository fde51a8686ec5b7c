using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>The marks beside a player's head, such as votes against him and gestures. They get smaller if there isn't enough room.</summary>
sealed class Marks : Row
{
    /// <summary>The smallest size at which words can be read easily.</summary>
    const float Readable = .7f;

    Vector2 room = new(float.PositiveInfinity);

    /// <summary>How wide the marks may get. A long one is rather a little wider than its place than too small.</summary>
    float width;

    /// <summary>The smallest size. Buttons among the marks stay large enough for a finger.</summary>
    float Least => Children.Any(static mark => mark is Button { TouchPasses: false }) ? .75f : .4f;

    public Marks() : base("Marks") => (Wraps, Along, Spacing) = (true, Along.Centre, 8);

    /// <summary>Fills a place, from the end that is closest to the head.</summary>
    public void Fill(Rect place, Vector2 head)
    {
        var closest = Vector2.Clamp(head, place.At, place.At + place.Size);
        (room, Pivot, Offset) = (place.Size, (closest - place.At) / place.Size, closest);
        // New marks join at the far end, and don't push the others away.
        LeftToRight = closest.X == place.X;
    }

    /// <summary>Marks that would get small below each other stand side by side.</summary>
    protected override Vector2 MeasureChildren(Vector2 free)
    {
        width = Math.Max(room.X, Readable * Placed.Select(mark => mark.Measure(free).X).DefaultIfEmpty().Max());
        for (var scale = 1f; ; scale *= .9f)
        {
            var needed = base.MeasureChildren(free with { X = Math.Max(free.X, width / scale) });
            if (needed.Y * scale <= room.Y || scale < Least) return needed;
        }
    }

    protected override void ArrangeChildren(Rect free)
    {
        base.ArrangeChildren(free);
        var scale = Math.Clamp(Math.Min(room.Y / free.Height, width / free.Width), Least, 1);
        Scale = new(scale, scale, 1);
    }
}
