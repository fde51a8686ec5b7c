using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Arranges children in as many columns as fit. Each goes to the shortest column so far, from the right.</summary>
public sealed class Lanes : Panel
{
    /// <summary>Minimum width of a column.</summary>
    public float Lane { get; init; } = 760;

    public float Spacing { get; init; }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var (right, bottom) = (0f, 0f);
        foreach (var (_, place) in Lay(room.X)) (right, bottom) = (Math.Max(right, place.Right), Math.Max(bottom, place.Bottom));
        return new(right, bottom);
    }

    protected override void ArrangeChildren(Rect free)
    {
        foreach (var (child, place) in Lay(free.Width)) child.Place(place.Shift(free.At));
    }

    IEnumerable<(Widget Child, Rect Place)> Lay(float room)
    {
        if (!float.IsFinite(room)) room = Lane;
        var ends = new float[Math.Max(1, (int)((room + Spacing) / (Lane + Spacing)))];
        var width = (room + Spacing) / ends.Length - Spacing;
        foreach (var child in Placed)
        {
            var at = Array.IndexOf(ends, ends.Min());
            var height = child.Measure(new(width, float.PositiveInfinity)).Y;
            yield return (child, new(room - width - at * (width + Spacing), ends[at], width, height));
            ends[at] += height + Spacing;
        }
    }
}
