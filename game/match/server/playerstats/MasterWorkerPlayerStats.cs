namespace Tarnwick.Match.Server;

/// <summary>Knows how each player's phone is: its battery, its connection.</summary>
public sealed class MasterWorkerPlayerStats : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<PlayerStatsChangedEvent> onPlayerStatsChangedEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }
}
