namespace Tarnwick.Engine;

/// <summary>
/// Outlines everything that can be touched, at the size that counts for a finger. Helps to lay out a screen. It covers its canvas above all others.
/// </summary>
public sealed class TouchOutlines : Widget
{
    public TouchOutlines() => (Anchor, TouchPasses) = (Anchor.Fill, true);

    public Colour color { get; init; } = Colour.Of(0xFFEB04);

    protected override void Paint(Painter painter, System.Numerics.Vector2 size)
    {
        var process = GameProcess.Current;
        foreach (var canvas in process.The<Screen>().Canvases().ToArray())
            foreach (var widget in canvas.Below<Widget>().Where(Works))
            {
                var reach = widget.ReachOnCanvas;
                // Widgets that are covered or scrolled out of view can't be touched.
                if (!Holds(widget, process.The<Input>().Under(canvas.ToScreen(reach.Centre)))) continue;
                var (at, end) = (Canvas!.FromScreen(canvas.ToScreen(reach.At)), Canvas.FromScreen(canvas.ToScreen(reach.At + reach.Size)));
                painter.Outline(new(at, end - at), color, 3);
            }
    }

    static bool Works(Widget widget) => widget is IPressed or IClicked || widget.Components.Any(static component => component is IPressed or IClicked);

    static bool Holds(SceneObject widget, SceneObject? met)
    {
        for (; met is not null; met = met.Parent)
            if (met == widget) return true;
        return false;
    }
}
