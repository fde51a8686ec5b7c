/*
 * Spreads changes of sleep from the server to the players who may know of them. While an entity is
 * registered, its worker's signal is passed on as EventEntitySleepChanged.
 * OnPlayerSleepChangeCallback takes such an event, tells its audience and remembers what was told
 * for BringUpToDate. On a phone the message ends in SetSleep, which changes the worker there.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Tells certain players who is asleep.</summary>
public sealed class MasterWorkerPlayerSleep : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<EventPlayerSleepChanged> EventEntitySleepChanged = new();

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerSleep>(entity, out var worker)) return;
        worker.OnSleepChanged.Add(EventEntitySleepChanged.Announce);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerSleep>(entity, out var worker)) return;
        // Has to name the same handler as AddEntity, or a removed entity would go on announcing.
        worker.OnSleepChanged.Remove(EventEntitySleepChanged.Announce);
        RemoveToWorkers(entity.EntityId);
    }

    /// <summary>
    /// The empty audience means that the change is stored and announced here without naming anyone
    /// to be told. An id without a worker is ignored.
    /// </summary>
    public void SetSleep(int entityId, bool sleep) => FindWorkerWithId<WorkerSleep>(entityId)?.SetSleep(sleep, []);
}

/// <summary>Takes news from the server on a phone.</summary>
public sealed class MasterWorkerLinkPlayerSleep : MasterWorkerLink<MasterWorkerPlayerSleep>
{
    protected override void OnSetup() =>
        MessageManager.SubscribeReusable<MessagePlayerSleepChanged>(this, message => Worker.SetSleep(message.EntityId, message.Sleep));
}

/// <summary>Tells only the audience.</summary>
public sealed class MasterWorkerLinkPlayerSleepNetwork : MatchNews
{
    /// <summary>States of others that each player was last told.</summary>
    readonly Dictionary<(string Player, int EntityId), bool> known = [];

    public void OnPlayerSleepChangeCallback(EventPlayerSleepChanged told)
    {
        // The key joins listener and sleeper, so a later state overwrites the earlier one. Someone
        // told that entity 7 slept and then woke is later told only that it is awake.
        foreach (var id in told.Audience) known[(id, told.Entity.EntityId)] = told.Sleep;
        Tell(told.Audience, new MessagePlayerSleepChanged { EntityId = told.Entity.EntityId, Sleep = told.Sleep });
    }

    public override Task BringUpToDate(Player player)
    {
        foreach (var ((id, entityId), sleep) in known)
            if (id == player.ConnectionId) Tell(id, new MessagePlayerSleepChanged { EntityId = entityId, Sleep = sleep });
        return Task.CompletedTask;
    }
}
