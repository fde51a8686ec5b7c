using System.Numerics;

namespace Tarnwick.Lobby;

/// <param name="SafeArea">Half of what rounded corners and the camera take from the screen on each axis, in pixels.</param>
public sealed record SafeAreaSetEvent(Vector2 SafeArea) : IOptionalEvent;

/// <summary>Announces how much of the screen can be used. Our own scenes don't need it, because canvases respect it by themselves.</summary>
public sealed class MasterWorkerHudSafeArea : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SafeAreaSetEvent> onSafeAreaSetEvent = new();

    public override Task ActiveMasterWorker()
    {
        var screen = Process.The<Screen>();
        onSafeAreaSetEvent.Announce(new((screen.Size - screen.SafeArea.Size) / 2));
        return Task.CompletedTask;
    }
}
