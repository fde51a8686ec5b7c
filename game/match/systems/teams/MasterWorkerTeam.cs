namespace Tarnwick.Match.Systems;

/// <summary>Announces when a role changes sides.</summary>
public sealed class MasterWorkerTeam : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<TeamChangesEvent> onTeamChangesEvent = new();
    public readonly MasterWorkerEvent<AllTeamCreatedEvent> onAllTeamCreatedEvent = new();

    public override Task ActiveMasterWorker()
    {
        onAllTeamCreatedEvent.Raise(new(Enum.GetValues<TeamNames>()));
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerTeam>(entity, out var worker)) return;
        worker.onTeamChanged.Add(onTeamChangesEvent.Raise);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerTeam>(entity, out var worker)) return;
        worker.onTeamChanged.Remove(onTeamChangesEvent.Raise);
        RemoveToWorkers(entity.EntityId);
    }

    public void SetWorkerTeam(IEntity entity, TeamNames team) => FindWorkerWithId<WorkerTeam>(entity.EntityId)?.SetTeam(team);
}
