namespace Tarnwick.Match.Systems;

/// <summary>A player's vote, and the votes for him.</summary>
public sealed class WorkerPlayerVote(IEntity entity) : BaseEntityWorker(entity)
{
    public Signal<VoterAddedEvent> OnVoterAddedEvent { get; } = new();
    public Signal<VoterRemovedEvent> OnVoterRemovedEvent { get; } = new();
    public Signal<VotersResetEvent> OnVotersResetEvent { get; } = new();
    public Signal<VoteChangedEvent> OnVoteChanged { get; } = new();

    /// <summary>In the order of voting.</summary>
    public IReadOnlyList<IEntity> VoterList { get; private set; } = [];

    /// <summary>Adds a vote, but none for oneself and none twice.</summary>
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

    /// <summary>Sets for whom the player votes; null for nobody.</summary>
    public void SetVote(IEntity? vote, bool reset) => OnVoteChanged.Raise(new(Entity, vote, reset));
}
