namespace Tarnwick.Match.Systems;

/// <summary>Counts the day's votes. A phone repeats what the server announces.</summary>
public sealed class MasterWorkerPlayerVote : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<VoteTargetChangesEvent> onVoterChanged = new();
    public readonly MasterWorkerEvent<StartVotingEvent> onStartVoting = new();
    public readonly MasterWorkerEvent<EndVotingEvent> onEndVoting = new();
    public readonly MasterWorkerEvent<StartVotingForSpecificPlayerEvent> onStartVotingForSpecificPlayerEvent = new();
    public readonly MasterWorkerEvent<EndVotingForSpecificPlayerEvent> onEndVotingForSpecificPlayerEvent = new();
    public readonly MasterWorkerEvent<VoterAddedEvent> onVoterAddedEvent = new();
    public readonly MasterWorkerEvent<VoterRemovedEvent> onVoterRemovedEvent = new();
    public readonly MasterWorkerEvent<VotersResetEvent> onVotersResetEvent = new();
    public readonly MasterWorkerEvent<VoteChangedEvent> onVoteChangedEvent = new();

    string[] targets = [];

    public bool IsVoteTime { get; private set; }

    /// <summary>Votes no longer count in these last seconds of a turn.</summary>
    public float offsetTime { get; set; } = 1;

    /// <summary>The present candidate, or the last one.</summary>
    public WorkerPlayerVote? VoteTarget { get; private set; }

    public VotingTag VotingTag { get; private set; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobIsVoteTime _) => new MasterJobIsVoteTimeCallback(
            IsVoteTime, [.. Candidates], targets, VotingTag, offsetTime, VoteTarget));
        MasterJobManager.SubscriptJob(this, (MasterJobResetAllPlayersVote _) =>
        {
            ResetVotes();
            if (IsVoteTime) VoteTarget?.ResetVoters();
        });
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerPlayerVote>(entity, out var worker)) return;
        Hear(worker, isHeard: true);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerPlayerVote>(entity, out var worker)) return;
        Hear(worker, isHeard: false);
        RemoveToWorkers(entity.EntityId);
    }

    void Hear(WorkerPlayerVote worker, bool isHeard)
    {
        worker.OnVoterAddedEvent.Set(onVoterAddedEvent.Announce, isHeard);
        worker.OnVoterRemovedEvent.Set(onVoterRemovedEvent.Announce, isHeard);
        worker.OnVotersResetEvent.Set(onVotersResetEvent.Announce, isHeard);
        worker.OnVoteChanged.Set(onVoteChangedEvent.Announce, isHeard);
    }

    public WorkerPlayerVote[] GetAllPlayerVoteWorkers() => GetAllWorkers<WorkerPlayerVote>();

    /// <summary>Candidates in the order in which they are voted on.</summary>
    IEnumerable<WorkerPlayerVote> Candidates => GetAllPlayerVoteWorkers().Where(worker => targets.Contains(worker.Entity.ControllerId))
        .OrderBy(worker => Array.IndexOf(targets, worker.Entity.ControllerId));

    public bool IsCandidate(int entityId) => Candidates.Any(candidate => candidate.Entity.EntityId == entityId);

    // Starting and ending votes.

    public void StartVoting(string[] controllerIds, VotingTag tag)
    {
        (IsVoteTime, VotingTag, targets) = (true, tag, controllerIds);
        // Returning phones must not see the previous vote's results.
        foreach (var candidate in Candidates)
            if (candidate.VoterList.Count > 0) candidate.ResetVoters();
        onStartVoting.RaiseAndBroadcast(new(controllerIds, tag, offsetTime)).Detach(this);
    }

    public void EndVoting(string[] defensePlayerControllerIds)
    {
        (IsVoteTime, VotingTag, targets) = (false, VotingTag.None, []);
        onEndVoting.RaiseAndBroadcast(new(defensePlayerControllerIds)).Detach(this);
    }

    public void StartVotingForSpecificPlayer(int entityId, string controllerId)
    {
        ResetVoters(entityId);
        ChangeVoteTarget(entityId, controllerId);
        onStartVotingForSpecificPlayerEvent.RaiseAndBroadcast(new(entityId, controllerId)).Detach(this);
    }

    /// <summary>Ends the vote on one candidate. His voters stay known until the next vote on him.</summary>
    public void EndVotingForSpecificPlayer(string controllerId, bool haveDefense, float? delayRemoveVote = null)
    {
        ResetVotes();
        onEndVotingForSpecificPlayerEvent.RaiseAndBroadcast(new(controllerId, haveDefense, delayRemoveVote ?? offsetTime)).Detach(this);
    }

    public void ChangeVoteTarget(int targetEntityId, string controllerId)
    {
        if (FindWorkerWithId<WorkerPlayerVote>(targetEntityId) is not { } target) return;
        VoteTarget = target;
        onVoterChanged.RaiseAndBroadcast(new(targetEntityId, controllerId)).Detach(this);
    }

    // Votes.

    /// <summary>Whether votes for the present candidate count.</summary>
    public async Task<bool> IsOpen()
    {
        if (!IsVoteTime) return false;
        var timer = await MasterJobManager.DoJob(new MasterJobGetTimerDetail());
        return timer.Tag == TimerTag.Turn && timer.Timer + 0.2f > offsetTime;
    }

    /// <summary>Adds a player's vote for the present candidate, if votes are open.</summary>
    public async Task AddVoteToTargetVote(int voterEntityId)
    {
        if (!await IsOpen() || VoteTarget is not { } target) return;
        if (FindWorkerWithId<WorkerPlayerVote>(voterEntityId) is not { } voter) return;
        voter.SetVote(target.Entity, reset: false);
        target.AddVoter(voter.Entity);
    }

    public void RemoveVoteToTargetVote(int voterEntityId)
    {
        if (!IsVoteTime || VoteTarget is null || FindWorkerWithId<WorkerPlayerVote>(voterEntityId) is not { } voter) return;
        voter.SetVote(null, reset: false);
        VoteTarget.RemoveVoter(voter.Entity);
    }

    /// <summary>Adds a vote, even if votes are closed.</summary>
    public void AddVoter(int entityId, int voterEntityId)
    {
        if (FindWorkerWithId<WorkerPlayerVote>(voterEntityId) is { } voter) FindWorkerWithId<WorkerPlayerVote>(entityId)?.AddVoter(voter.Entity);
    }

    public void RemoveVoter(int entityId, int voterEntityId)
    {
        if (FindWorkerWithId<WorkerPlayerVote>(voterEntityId) is { } voter) FindWorkerWithId<WorkerPlayerVote>(entityId)?.RemoveVoter(voter.Entity);
    }

    /// <summary>Sets for whom a player votes; -1 for nobody.</summary>
    public void SetPlayerVote(int entityId, int votedEntityId, bool reset)
    {
        var voted = FindWorkerWithId<WorkerPlayerVote>(votedEntityId);
        if (votedEntityId == -1 || voted is not null) FindWorkerWithId<WorkerPlayerVote>(entityId)?.SetVote(voted?.Entity, reset);
    }

    public void ResetVoters(int entityId) => FindWorkerWithId<WorkerPlayerVote>(entityId)?.ResetVoters();

    /// <summary>Clears everybody's choice, but keeps the counts.</summary>
    public void ResetVotes()
    {
        foreach (var worker in GetAllPlayerVoteWorkers()) worker.SetVote(null, reset: true);
    }

    public void ResetEntityVotes()
    {
        foreach (var worker in GetAllPlayerVoteWorkers())
        {
            worker.ResetVoters();
            worker.SetVote(null, reset: true);
        }
    }
}
