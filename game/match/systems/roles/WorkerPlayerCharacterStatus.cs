namespace Tarnwick.Match.Systems;

/// <summary>Remembers for a returning phone whether the role card is open.</summary>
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
