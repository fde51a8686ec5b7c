namespace Tarnwick.Match.Server;

/// <summary>The one countdown of a match.</summary>
public sealed class MasterWorkerTimer : MasterWorkerNetworked
{
    public readonly MasterWorkerEvent<TimerStartEvent> onTimerStartEvent = new();
    public readonly MasterWorkerEvent<TimerChangedEvent> onTimerChangedEvent = new();
    public readonly MasterWorkerEvent<TimerEndsEvent> onTimerEndsEvent = new();

    /// <summary>The seconds left.</summary>
    public float Timer { get; private set; } = 100;
}
