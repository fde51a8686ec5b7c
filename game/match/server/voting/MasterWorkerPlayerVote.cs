namespace Tarnwick.Match.Server;

/// <summary>Keeps the day's votes. A phone's copy repeats what the server's announces.</summary>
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

    /// <summary>The last seconds of a turn in which votes no longer count.</summary>
    public float offsetTime { get; set; } = 1;

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }

    public WorkerPlayerVote[] GetAllPlayerVoteWorkers() => GetAllWorkers<WorkerPlayerVote>();

    public void StartVoting(string[] controllerIds, VotingTag tag) => throw new NotImplementedException();
    public void EndVoting(string[] defensePlayerControllerIds) => throw new NotImplementedException();
    public void ChangeVoteTarget(int targetEntityId, string controllerId) => throw new NotImplementedException();

    /// <summary>A player votes for whoever is voted on, if it is time.</summary>
    public Task AddVoteToTargetVote(int voterEntityId) => throw new NotImplementedException();

    /// <summary>Adds a vote whatever the time.</summary>
    public void AddVoter(int entityId, int voterEntityId) => throw new NotImplementedException();

    public void ResetEntityVotes() => throw new NotImplementedException();
}
