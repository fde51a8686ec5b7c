/*
 * Offers the event for changes in who sleeps, and takes part in entity handling without keeping
 * anything per entity.
 */
namespace Tarnwick.Match.Server;

/// <summary>Tells chosen phones who sleeps.</summary>
public sealed class MasterWorkerPlayerSleep : MasterWorkerNetworked, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<EventPlayerSleepChanged> EventEntitySleepChanged = new();

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }
}
