namespace Tarnwick.Match.Systems;

/// <summary>Remembers whether the role card lies open, for a phone that comes back.</summary>
public sealed class WorkerPlayerCharacterStatus(IEntity entity) : BaseEntityWorker(entity)
{
    public readonly Signal<PlayerCharacterStatusChangedEvent> OnStatusChanged = new();

    public ShowStatus RoleCardStatus { get; private set; }

    public void ChangeRoleCardStatus(ShowStatus status)
    {
        RoleCardStatus = status;
        OnStatusChanged.Raise(new(Entity.EntityId, status));
    }
}
