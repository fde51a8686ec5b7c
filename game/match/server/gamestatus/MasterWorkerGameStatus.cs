namespace Tarnwick.Match.Server;

/// <summary>Knows what the match is doing, in a few words for every phone.</summary>
public sealed class MasterWorkerGameStatus : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GameStatusChangedEvent> onGameStatusChangedEvent = new();
    public readonly MasterWorkerEvent<StatusMessageChangedEvent> onStatusMessageChangedEvent = new();
    public readonly MasterWorkerEvent<GameVisualEffectChangedEvent> onGameStatusVisualEffectChange = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
