namespace Tarnwick.Match.Systems;

/// <summary>Counts the players who ask for the state of the game. A phone repeats what the server announces.</summary>
public sealed class MasterWorkerStatusQuery : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<StatusQueryStartEvent> onStatusQueryStart = new();
    public readonly MasterWorkerEvent<StatusQueryEndEvent> onStatusQueryEnd = new();
    public readonly MasterWorkerEvent<StatusQueryVoterListChangedEvent> onStatusQueryVoteListChanged = new();

    string[] voters = [];

    public bool Voting { get; private set; }
    public int VoteListCount => voters.Length;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobStartStatusQuery job) =>
        {
            if (job.Start) StartVoting();
            else EndVoting();
            return new MasterJobStartStatusQueryCallback(true, job.Start ? 0 : VoteListCount);
        });
        return Task.CompletedTask;
    }

    public void StartVoting()
    {
        (voters, Voting) = ([], true);
        onStatusQueryStart.RaiseAndBroadcast(new()).Detach(this);
    }

    /// <summary>Ends the query. It succeeds if at least half of the living players have asked.</summary>
    public void EndVoting()
    {
        var asked = VoteListCount;
        Judge().Detach(this);

        async Task Judge()
        {
            Voting = false;
            var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players?.Length ?? 0;
            await onStatusQueryEnd.RaiseAndBroadcast(new(asked >= (living + 1) / 2));
        }
    }

    /// <summary>Takes the result from the server on a phone.</summary>
    public void EndVoting(bool success)
    {
        Voting = false;
        onStatusQueryEnd.RaiseAndBroadcast(new(success)).Detach(this);
    }

    public void AddVoter(string controllerId)
    {
        if (!voters.Contains(controllerId)) SetVoters([.. voters, controllerId]);
    }

    public void RemoveVoter(string controllerId)
    {
        if (voters.Contains(controllerId)) SetVoters([.. voters.Where(id => id != controllerId)]);
    }

    public void SetVoters(string[] voters)
    {
        this.voters = voters;
        onStatusQueryVoteListChanged.RaiseAndBroadcast(new(voters)).Detach(this);
    }

    /// <summary>Clears the requests without an announcement.</summary>
    public void ResetVotes() => voters = [];
}
