namespace Tarnwick.Match.Systems;

/// <summary>On the server, passes turns and players' votes on to the vote; on a phone, follows the server.</summary>
public sealed class MasterWorkerLinkPlayerVote : MasterWorkerLink<MasterWorkerPlayerVote>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageStartVoting>(this, message => Worker.StartVoting(message.TargetsControllerIds, message.Tag));
        MessageManager.SubscribeReusable<MessageEndVoting>(this, message => Worker.EndVoting(message.DefensePlayers));
        MessageManager.SubscribeReusable<MessageStartVotingForSpecificPlayer>(this, message =>
            Worker.StartVotingForSpecificPlayer(message.EntityId, message.ControllerId));
        MessageManager.SubscribeReusable<MessageEndVotingForSpecificPlayer>(this, message =>
            Worker.EndVotingForSpecificPlayer(message.ControllerId, message.HaveDefense));
        MessageManager.SubscribeReusable<MessagePlayerVoteAdded>(this, message => Worker.AddVoter(message.EntityId, message.VoterEntityId));
        MessageManager.SubscribeReusable<MessagePlayerVoterRemoved>(this, message => Worker.RemoveVoter(message.EntityId, message.VoterEntityId));
        MessageManager.SubscribeReusable<MessagePlayerVoteReset>(this, message => Worker.ResetVoters(message.EntityId));
        MessageManager.SubscribeReusable<MessageVoteChanged>(this, message => Worker.SetPlayerVote(message.EntityId, message.VoterEntityId, message.Reset));
        MessageManager.SubscribeReusable<MessageVoteTargetChanges>(this, message =>
            Worker.ChangeVoteTarget(message.TargetEntityId, message.TargetControllerId));
        MessageManager.SubscribeReusable<MessageSyncVotes>(this, Sync);
    }

    void Sync(MessageSyncVotes message)
    {
        Worker.offsetTime = message.Offset;
        Worker.StartVoting(message.TargetsControllerIds, message.Tag);
        foreach (var (candidate, voters) in message.Data)
            foreach (var voter in voters) Worker.AddVoter(candidate, voter);
    }

    // On the server.

    /// <summary>Candidates for whom a moderator has called for votes in the present turn.</summary>
    readonly HashSet<string> called = [];

    public void StartVoting(StartVotingEvent told) => Worker.StartVoting(told.TargetControllerIds, told.Tag);
    public void EndVoting(EndVotingEvent told) => Worker.EndVoting(told.DefensePlayerControllerIds);

    public void StartVotingForSpecificPlayer(TurnVotePlayerStartEvent turn) =>
        Worker.StartVotingForSpecificPlayer(turn.Player.EntityId, turn.Player.ConnectionId);

    public void EndVotingForSpecificPlayer(TurnVotePlayerEndEvent turn)
    {
        Judge().Detach(this);

        async Task Judge()
        {
            string[] others = [.. called.Where(id => id != turn.Player.ConnectionId)];
            called.Clear();
            await End(turn.Player);
            foreach (var id in others)
                if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player is { } other) await End(other);
        }

        async Task End(Player candidate) => Worker.EndVotingForSpecificPlayer(candidate.ConnectionId,
            (await MasterJobManager.DoJob(new MasterJobPlayerCalculateForDefense(candidate, Worker.VotingTag))).HaveDefense);
    }

    // Players' commands.

    public Task AddVote(Player voter, CustomDynamicDataHandler data) => Worker.AddVoteToTargetVote(voter.EntityId);

    public async Task RemoveVote(Player voter, CustomDynamicDataHandler data)
    {
        // Once a candidate's turn is over, votes for him can't be withdrawn.
        if ((await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).Tag == TimerTag.Turn) Worker.RemoveVoteToTargetVote(voter.EntityId);
    }

    public async Task SetTarget(Player moderator, CustomDynamicDataHandler data)
    {
        // Between two candidates' turns there can be a long pause, in which players can't vote.
        if (!Worker.IsVoteTime || !Worker.IsCandidate(data.Int("EntityId")) || (await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).Tag != TimerTag.Turn) return;
        Worker.ChangeVoteTarget(data.Int("EntityId"), data.Text("ControllerId"));
        called.Add(Worker.VoteTarget!.Entity.ControllerId);
    }

    public async Task Reset(Player moderator, CustomDynamicDataHandler data)
    {
        // Once a candidate's vote is over, nobody could vote for him again.
        if (await Worker.IsOpen()) await MasterJobManager.DoJob(new MasterJobResetAllPlayersVote());
    }
}
