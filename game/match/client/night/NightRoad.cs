using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>The course of a night, from right to left: who is awake one after another, and how long it is until morning.</summary>
public sealed class NightRoad : Widget
{
    const float Stop = 68, Icon = 42, Line = 10;

    string[] stops = [];
    float at;

    public NightRoad() : base("Night road") => Size = new(0, Stop);

    /// <param name="icons">The last one stands for the morning.</param>
    /// <param name="current">Index of the present stop; -1 before the first.</param>
    public void Show(string[] icons, int current)
    {
        (stops, at) = (icons, Math.Max(0, current));
        Changed();
    }

    /// <summary>Share of the way to the next stop.</summary>
    public float Share
    {
        set => this.Animate(nameof(Share), at % 1, Math.Clamp(value, 0, .999f), .3, share =>
        {
            at = MathF.Floor(at) + share;
            Changed();
        });
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        if (stops.Length < 2) return;
        var step = (size.X - Stop) / (stops.Length - 1);
        var (right, middle) = (size.X - Stop / 2, size.Y / 2);
        painter.Box(new(right - step * (stops.Length - 1), middle - Line / 2, step * (stops.Length - 1), Line), Palette.Border, Line / 2);
        painter.Box(new(right - step * at, middle - Line / 2, step * at, Line), Palette.SaffronLight, Line / 2);
        for (var stop = 0; stop < stops.Length; stop++)
        {
            var centre = new Vector2(right - step * stop, middle);
            var (ground, icon) =
                stop == (int)at ? (Palette.SaffronLight, Palette.Indigo)
                : stop < at ? (Palette.SaffronDeep, Palette.Cream)
                : (Palette.SurfaceRaised, Palette.CreamMuted);
            painter.Box(new(centre - new Vector2(Stop / 2), new Vector2(Stop)), ground, Stop / 2);
            painter.Picture(stops[stop], new(centre - new Vector2(Icon / 2), new Vector2(Icon)), icon);
        }
    }
}
