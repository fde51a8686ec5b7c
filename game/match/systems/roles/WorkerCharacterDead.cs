namespace Tarnwick.Match.Systems;

/// <summary>Whether the player of a role is dead; the role itself stays.</summary>
public sealed class WorkerCharacterDead(IEntity entity) : BaseEntityWorker(entity)
{
    public bool IsDead { get; private set; }

    public void Dead() => IsDead = true;
}
