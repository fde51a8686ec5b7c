using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>The marks beside a player's head, such as votes against him and gestures. They get smaller if there isn't enough room.</summary>
sealed class Marks : Row
{
    /// <summary>The smallest size at which words can be read easily.</summary>
    const float Readable = .7f;

    Vector2 room = new(float.PositiveInfinity);

    public Marks() : base("Marks") => (Wraps, Along, Spacing) = (true, Along.Centre, 8);

    /// <summary>Fills a place, from the end that is closest to the head.</summary>
    public void Fill(Rect place, Vector2 head)
    {
        var closest = Vector2.Clamp(head, place.At, place.At + place.Size);
        (room, Pivot, Offset) = (place.Size, (closest - place.At) / place.Size, closest);
        // New marks join at the far end, and don't push the others away.
        LeftToRight = closest.X == place.X;
    }

    protected override void ArrangeChildren(Rect free)
    {
        base.ArrangeChildren(free);
        // Buttons among the marks stay large enough for a finger.
        var least = Children.Any(static mark => mark is Button { TouchPasses: false }) ? .75f : 0;
        // Rather a little wider than their place than too small.
        var scale = Math.Clamp(Math.Min(room.Y / free.Height, Math.Max(room.X / free.Width, Readable)), least, 1);
        Scale = new(scale, scale, 1);
    }
}
