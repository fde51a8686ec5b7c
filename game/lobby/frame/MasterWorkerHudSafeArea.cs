using System.Numerics;

namespace Tarnwick.Lobby;

/// <param name="SafeArea">Half of what the screen loses on each axis to its rounded corners and its camera, in pixels.</param>
public sealed record SafeAreaSetEvent(Vector2 SafeArea) : IMasterWorkerArgs;

/// <summary>Tells a scene how much of the screen is free. Canvases keep to that by themselves, so that no scene of ours needs to hear it.</summary>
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
