namespace Tarnwick.Match.Systems;

public sealed class WorkerTeam(IEntity entity, TeamNames team) : BaseEntityWorker(entity)
{
    public readonly Signal<TeamChangesEvent> onTeamChanged = new();

    public TeamNames Team { get; private set; } = team;

    public void SetTeam(TeamNames team)
    {
        Team = team;
        onTeamChanged.Raise(new(Entity, team));
    }
}
