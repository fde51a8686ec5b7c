namespace Tarnwick.Match.Server;

/// <summary>Switches a match between day and night.</summary>
public sealed class MasterWorkerDayNight : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GoNightSuccessEvent> onGoNightSuccessEvent = new();
    public readonly MasterWorkerEvent<OnEndNightEvent> onEndNightEvent = new();
    public readonly MasterWorkerEvent<GoDaySuccessEvent> onGoDaySuccessEvent = new();
    public readonly MasterWorkerEvent<NightTimerChangesEvent> onNightTimerChangesSuccessEvent = new();

    /// <summary>The seconds left of the night.</summary>
    public float NightTimer { get; private set; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
