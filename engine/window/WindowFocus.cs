namespace Tarnwick.Engine;

/// <summary>Reports when the player switches to another program and back.</summary>
public sealed class WindowFocus
{
    public Signal<bool> Changed { get; } = new();
}
