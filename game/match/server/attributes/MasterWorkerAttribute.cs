/*
 * Offers match-wide events for a changed attribute and for a changed list of attributes.
 */
namespace Tarnwick.Match.Server;

/// <summary>Knows the attributes of every entity and announces their changes.</summary>
public sealed class MasterWorkerAttribute : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    /// <summary>
    /// One event serves all entities here, whereas the signals in WorkerAttribute belong to a
    /// single entity.
    /// </summary>
    public readonly MasterWorkerEvent<AttributeChangedEvent> onAttributeChanged = new();
    public readonly MasterWorkerEvent<WorkerAttributesListChangedEvent> onWorkerAttributesListChanged = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }
}
