namespace Tarnwick.Match.Systems;

/// <summary>Whom a player votes for, and who votes for him.</summary>
public sealed class WorkerPlayerVote(IEntity entity) : BaseEntityWorker(entity)
{
    public Signal<VoterAddedEvent> OnVoterAddedEvent { get; } = new();
    public Signal<VoterRemovedEvent> OnVoterRemovedEvent { get; } = new();
    public Signal<VotersResetEvent> OnVotersResetEvent { get; } = new();
    public Signal<VoteChangedEvent> OnVoteChanged { get; } = new();

    /// <summary>In the order in which they voted.</summary>
    public IReadOnlyList<IEntity> VoterList { get; private set; } = [];

    /// <summary>Nobody votes for himself, or twice.</summary>
    public void AddVoter(IEntity voter)
    {
        if (voter.ControllerId == Entity.ControllerId || VoterList.Contains(voter)) return;
        VoterList = [.. VoterList, voter];
        OnVoterAddedEvent.Raise(new(Entity, voter, VoterList.Count));
    }

    public void RemoveVoter(IEntity voter)
    {
        if (!VoterList.Contains(voter)) return;
        VoterList = [.. VoterList.Where(known => known != voter)];
        OnVoterRemovedEvent.Raise(new(Entity, voter, VoterList.Count));
    }

    public void ResetVoters()
    {
        VoterList = [];
        OnVotersResetEvent.Raise(new(Entity));
    }

    /// <summary>Takes whom he votes for now, or nobody.</summary>
    public void SetVote(IEntity? vote, bool reset) => OnVoteChanged.Raise(new(Entity, vote, reset));
}
