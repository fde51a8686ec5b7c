namespace Tarnwick.Match.Systems;

/// <summary>Runs a complete vote outside of the scenario's rounds. Its events open and close the vote on each candidate.</summary>
public sealed class MasterWorkerVotingManager : MasterWorkerAsync
{
    /// <summary>The last seconds of a turn in which votes no longer count.</summary>
    const float OffsetTime = 2;

    public readonly MasterWorkerEvent<StartVotingEvent> OnStartVotingEvent = new();
    public readonly MasterWorkerEvent<EndVotingEvent> OnEndVotingEvent = new();
    public readonly MasterWorkerEvent<StartVotingForOnePlayerEvent> OnStartVoteForSpecificPlayerEvent = new();
    public readonly MasterWorkerEvent<EndVotingForOnePlayerEvent> OnEndVoteForSpecificPlayerEvent = new();

    /// <summary>Seconds for which phones show a candidate's votes after the vote on him.</summary>
    public float delayRemoveVote { get; init; } = 2;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobStartVoting>(this, StartVoting);
        return Task.CompletedTask;
    }

    async Task StartVoting(MasterJobStartVoting job)
    {
        if (job.Players is []) return;
        var (index, step) = await MasterJobManager.DoJob(new MasterJobGetTurnAlgorithm(job.Players.Length));
        await MasterJobManager.DoJob(new MasterJobInitTurnData(TurnTag.Voting, job.Players[index].ConnectionId, step, false, job.ShowDirection));
        OnStartVotingEvent.Raise(new([.. job.Players.Select(static player => player.ConnectionId)], job.Tag, OffsetTime));
        var defence = new List<string>();
        try
        {
            foreach (var _ in job.Players)
            {
                var player = job.Players[index];
                await MasterWorkerTurnManager.Announce($"نوبت به رای گیری برای بازیکن {MasterWorkerTurnManager.Name(player)} می رسد.");
                OnStartVoteForSpecificPlayerEvent.Raise(new(player.EntityId, player.ConnectionId));
                // Only votes during this countdown count.
                await MasterJobManager.DoJob(new MasterJobStartTimer(job.VotingTime, TimerTag.Turn, ShowProgress: true));
                await MasterJobManager.DoJob(new MasterJobGiveTurnToPlayer(
                    player, job.VotingTime, TurnTag.Voting, 1, $"رای گیری برای بازیکن {MasterWorkerTurnManager.Name(player)}."));
                var called = (await MasterJobManager.DoJob(new MasterJobIsVoteTime())).Candidate?.Entity.ControllerId;
                await End(player);
                // A moderator can have called for votes on another candidate in this turn.
                if (Array.Find(job.Players, other => other != player && other.ConnectionId == called) is { } other) await End(other);
                index = (index + step + job.Players.Length) % job.Players.Length;
            }
        }
        finally
        {
            await MasterJobManager.DoJob(new MasterJobEndTurnCycle());
            OnEndVotingEvent.Raise(new([.. defence]));
        }

        async Task End(Player candidate)
        {
            var defends = job.Tag == VotingTag.First && (await MasterJobManager.DoJob(new MasterJobPlayerCalculateForDefense(candidate, job.Tag))).HaveDefense;
            defence.Remove(candidate.ConnectionId);
            if (defends) defence.Add(candidate.ConnectionId);
            OnEndVoteForSpecificPlayerEvent.Raise(new(candidate.ConnectionId, defends, delayRemoveVote));
        }
    }
}
