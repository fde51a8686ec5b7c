namespace Tarnwick.Match.Server;

/// <summary>Carries a death from the seats to the player's figure, on the server and on every phone.</summary>
public sealed class MasterWorkerDie : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<DieEvent> onDieEvent = new();
    public readonly MasterWorkerEvent<DieEvent> onBeforeDieEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }
}
