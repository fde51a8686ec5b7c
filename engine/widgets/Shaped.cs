namespace Tarnwick.Engine;

/// <summary>Adapts its object to the window's shape, whenever the object appears or the window changes.</summary>
/// <param name="lay">Called with whether the window is wide.</param>
public sealed class Shaped(Action<bool> lay) : Component
{
    /// <summary>Null in a process without a screen.</summary>
    Screen? screen;

    protected internal override void OnEnabled()
    {
        if (!Process.Has(out screen)) return;
        screen.Resized.Add(Lay);
        Lay();
    }

    protected internal override void OnDisabled() => screen?.Resized.Remove(Lay);

    void Lay() => lay(screen!.IsWide);
}

public static class ShapedExtensions
{
    /// <summary>Adapts a widget to the window's shape.</summary>
    public static T Shaped<T>(this T widget, Action<T, bool> lay) where T : Widget
    {
        widget.Add(new Shaped(isWide => lay(widget, isWide)));
        return widget;
    }
}
