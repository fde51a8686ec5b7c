namespace Tarnwick.Match.Server;

/// <summary>Whom a player votes for, and who votes for him.</summary>
public sealed class WorkerPlayerVote(IEntity entity) : BaseEntityWorker(entity)
{
    /// <summary>In the order in which they voted.</summary>
    public IReadOnlyList<IEntity> VoterList { get; private set; } = [];

    /// <summary>Nobody votes for himself, or twice.</summary>
    public void AddVoter(IEntity voter)
    {
        if (voter.ControllerId != Entity.ControllerId && !VoterList.Contains(voter)) VoterList = [.. VoterList, voter];
    }

    public override void Active() { }
    public override void Inactive() { }
}
