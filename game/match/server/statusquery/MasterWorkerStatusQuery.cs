namespace Tarnwick.Match.Server;

/// <summary>Counts who asks for the state of the game. A phone's copy repeats what the server's announces.</summary>
public sealed class MasterWorkerStatusQuery : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<StatusQueryStartEvent> onStatusQueryStart = new();
    public readonly MasterWorkerEvent<StatusQueryEndEvent> onStatusQueryEnd = new();
    public readonly MasterWorkerEvent<StatusQueryVoterListChangedEvent> onStatusQueryVoteListChanged = new();

    public int VoteListCount => throw new NotImplementedException();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void StartVoting() => throw new NotImplementedException();
    public void EndVoting() => throw new NotImplementedException();
    public void AddVoter(string controllerId) => throw new NotImplementedException();

    /// <summary>Forgets who asked, and tells nobody.</summary>
    public void ResetVotes() => throw new NotImplementedException();
}
