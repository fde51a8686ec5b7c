using System.Numerics;

namespace Tarnwick.Engine;

public sealed record SliderStyle : PanelStyle
{
    public Colour Full { get; init; }
    public Colour Empty { get; init; }
    public Colour Knob { get; init; } = Colour.White;
    public float Thickness { get; init; } = 14;
    public float KnobSize { get; init; } = 52;
}

/// <summary>A value between two limits, selected by sliding. The minimum is on the right.</summary>
public class Slider() : Control<SliderStyle>(Theme.Now.Slider), IClicked, IDragged
{
    float value;

    public float Min { get; set { field = value; Redraw(); } }
    public float Max { get; set { field = value; Redraw(); } } = 1;

    /// <summary>Whether only whole numbers are allowed.</summary>
    public bool Whole { get; set { field = value; Redraw(); } }

    public float Value
    {
        get => Math.Clamp(Whole ? MathF.Round(value) : value, Min, Math.Max(Min, Max));
        set
        {
            var before = Value;
            this.value = float.IsNaN(value) ? Min : value;
            if (Value == before) return;
            Redraw();
            Changed?.Invoke(Value);
        }
    }

    /// <summary>Called after every change, even by code.</summary>
    public new Action<float>? Changed { get; set; }

    float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

    void Redraw() => base.Changed();

    protected override void Restyle() { }

    protected override Vector2 MeasureChildren(Vector2 room) => new(Math.Min(room.X, 480), Math.Max(Style.KnobSize, Fingertip));

    void IClicked.OnClick(Pointer pointer) => Follow(pointer);

    bool IDragged.OnDragStart(Pointer pointer)
    {
        var way = pointer.Position - pointer.Start;
        return Interactable && Math.Abs(way.X) > Math.Abs(way.Y);
    }

    void IDragged.OnDrag(Pointer pointer) => Follow(pointer);

    void IDragged.OnDragEnd(Pointer pointer) { }

    void Follow(Pointer pointer)
    {
        if (!Interactable || Canvas is not { } canvas) return;
        var track = OnCanvas;
        var share = (canvas.FromScreen(pointer.Position).X - track.X - Style.KnobSize / 2) / Math.Max(1, track.Width - Style.KnobSize);
        Value = float.Lerp(Min, Max, Math.Clamp(LeftToRight ? share : 1 - share, 0, 1));
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        base.Paint(painter, size);
        var (knob, thickness) = (Style.KnobSize, Style.Thickness);
        var at = knob / 2 + (size.X - knob) * (LeftToRight ? Share : 1 - Share);
        var track = new Rect(knob / 2 - thickness / 2, (size.Y - thickness) / 2, size.X - knob + thickness, thickness);
        painter.Box(track, Style.Empty, thickness / 2);
        painter.Box(LeftToRight ? track with { Width = at - track.X } : new(at, track.Y, track.Right - at, thickness), Style.Full, thickness / 2);
        var place = new Rect(at - knob / 2, (size.Y - knob) / 2, knob, knob);
        painter.Box(place, Style.Knob, knob / 2);
        painter.Outline(place, Style.Full, 6, knob / 2);
    }
}
