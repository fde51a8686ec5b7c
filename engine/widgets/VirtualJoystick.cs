using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A joystick that appears where a finger touches this widget.</summary>
public sealed class VirtualJoystick : Component, IPressed, IDragged
{
    Vector2 rest;

    /// <summary>The ring around the knob. It is in the widget's middle while nobody touches it.</summary>
    public required Widget Background { get; init; }

    public required Widget Knob { get; init; }

    public bool useHorizontal { get; set; } = true;
    public bool useVertical { get; set; } = true;
    public bool resetOnDisable { get; init; } = true;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    public float Horizontal { get; private set; }

    /// <summary>From -1 at the bottom to 1 at the top.</summary>
    public float Vertical { get; private set; }

    Vector2 Travel => (Background.Rect.Size - Knob.Rect.Size) / 2;

    protected internal override void OnCreated() => rest = Background.Offset;

    protected internal override void OnDisabled()
    {
        if (resetOnDisable) ResetInputs();
    }

    void IPressed.OnPress(Pointer pointer)
    {
        if (On(pointer) is not { } at) return;
        Background.Offset = at;
        Push(Vector2.Zero);
    }

    // A finger that moves away starts a drag, and hasn't let go.
    void IPressed.OnRelease(Pointer pointer)
    {
        if (pointer.Dragged != this) ResetInputs();
    }

    bool IDragged.OnDragStart(Pointer pointer) => true;

    void IDragged.OnDrag(Pointer pointer)
    {
        if (On(pointer) is { } at) Push((at - Background.Offset) / Travel);
    }

    void IDragged.OnDragEnd(Pointer pointer) => ResetInputs();

    /// <summary>The finger's position relative to the middle of the widget.</summary>
    Vector2? On(Pointer pointer) => (Object as Widget)?.Canvas?.FromScreen(pointer.Position) - (Object as Widget)?.OnCanvas.Centre;

    void Push(Vector2 way)
    {
        way *= new Vector2(useHorizontal ? 1 : 0, useVertical ? 1 : 0);
        if (way.Length() > 1) way = Vector2.Normalize(way);
        (Horizontal, Vertical, Knob.Offset) = (way.X, -way.Y, way * Travel);
    }

    public void ResetInputs()
    {
        Horizontal = Vertical = 0;
        Knob.Offset = Vector2.Zero;
        Background.Offset = rest;
    }
}
