namespace Tarnwick.Match.Server;

/// <summary>Whom a player votes for, and who votes for him.</summary>
public sealed class WorkerPlayerVote(IEntity entity) : BaseEntityWorker(entity)
{
    /// <summary>In the order in which they voted.</summary>
    public IReadOnlyList<IEntity> VoterList { get; private set; } = [];

    public override void Active() { }
    public override void Inactive() { }
}
