namespace Tarnwick.Engine;

/// <summary>Gives its object the measures that suit the window, whenever the object comes into sight or the window changes.</summary>
/// <param name="lay">Is told whether the window is wide.</param>
public sealed class Shaped(Action<bool> lay) : Component
{
    /// <summary>Whoever has nobody to show anything to has none.</summary>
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
    /// <summary>Has a widget laid out by the shape of the window.</summary>
    public static T Shaped<T>(this T widget, Action<T, bool> lay) where T : Widget
    {
        widget.Add(new Shaped(isWide => lay(widget, isWide)));
        return widget;
    }
}
