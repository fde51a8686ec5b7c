namespace Tarnwick.Match.Systems;

/// <summary>Whether the role's player is dead. The role's entity remains.</summary>
public sealed class WorkerCharacterDead(IEntity entity) : BaseEntityWorker(entity)
{
    public bool IsDead { get; private set; }

    public void Dead() => IsDead = true;
}
