namespace Tarnwick.Engine;

/// <summary>Tells when the player turns to another program, and when he comes back to this window.</summary>
public sealed class WindowFocus
{
    public Signal<bool> Changed { get; } = new();
}
