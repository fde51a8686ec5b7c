/*
 * Connects the attributes of single entities with the rest of the match. AddEntity registers an
 * entity's WorkerAttribute and passes its signals on to the two events here, and RemoveEntity
 * undoes both. Jobs and the links reach an attribute through Of, so they have no effect on an
 * entity that isn't registered. On a phone, SetWorkerAttributes takes over the server's list.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Knows the attributes of every entity and announces their changes.</summary>
public sealed class MasterWorkerAttribute : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<AttributeChangedEvent> onAttributeChanged = new();
    public readonly MasterWorkerEvent<WorkerAttributesListChangedEvent> onWorkerAttributesListChanged = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobResetAttributesTo job) =>
        {
            // Sets the exact value, even above the maximum; entities without the attribute stay as
            // they are.
            foreach (var worker in GetAllWorkers<WorkerAttribute>()) worker.SetAttribute(job.AttributeName, job.CostValue);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobIncreaseAtrribute job) =>
        {
            Of(job.EntityId)?.IncreaseAttribute(job.AttributeName, job.Value);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddAttributeToWorker job) =>
        {
            // With a namesake present, only its amount changes: adding 2 of 5 to an entity with 1
            // of 3 makes the attribute that counts 2 of 3.
            Of(job.EntityId)?.AddAttributeToWorker(new(job.AttributeName, job.Current, job.Max));
        });
        MasterJobManager.SubscriptJob(this, (MasterJobRemoveAttributeFromWorker job) =>
            new MasterJobRemoveAttributeFromWorkerCallback(Of(job.EntityId)?.RemoveAttributeFromWorker(job.AttributeName) ?? false));
        return Task.CompletedTask;
    }

    /// <summary>The attributes of an entity; null when it has none or doesn't exist here.</summary>
    public WorkerAttribute? Of(int entityId) => FindWorkerWithId<WorkerAttribute>(entityId);

    /// <summary>Replaces an entity's attributes with those that the server sent.</summary>
    public void SetWorkerAttributes(string controllerId, int entityId, BaseAttribute[] attributes)
    {
        Of(entityId)?.SetWorkerAttributes(attributes);
        // The worker announces each amount but not the list when it is replaced, so that is done
        // here, after the new attributes are in place.
        onWorkerAttributesListChanged.Announce(new(controllerId, entityId, attributes));
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAttribute>(entity, out var worker)) return;
        Hear(worker, isHeard: true);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAttribute>(entity, out var worker)) return;
        Hear(worker, isHeard: false);
        RemoveToWorkers(entity.EntityId);
    }

    /// <summary>
    /// Connects and disconnects in one place, so that a signal added here can't be forgotten on
    /// removal. Gains and losses share one event, since both carry the whole remaining list.
    /// </summary>
    void Hear(WorkerAttribute worker, bool isHeard)
    {
        worker.OnAttributeChangedEvent.Set(onAttributeChanged.Announce, isHeard);
        worker.OnAttributeAddedToWorkerEvent.Set(onWorkerAttributesListChanged.Announce, isHeard);
        worker.OnAttributeRemovedFromWorkerEvent.Set(onWorkerAttributesListChanged.Announce, isHeard);
    }
}
