namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone about the vote.</summary>
public sealed class MasterWorkerLinkPlayerVoteNetwork : MatchNews
{
    public void StartVotingCallback(StartVotingEvent told) =>
        TellAll(new MessageStartVoting { TargetsControllerIds = told.TargetControllerIds, Tag = told.Tag });

    public void EndVotingCallback(EndVotingEvent told) => TellAll(new MessageEndVoting { DefensePlayers = told.DefensePlayerControllerIds });

    public void StartVotingForSpecificPlayer(StartVotingForSpecificPlayerEvent told) =>
        TellAll(new MessageStartVotingForSpecificPlayer { EntityId = told.EntityId, ControllerId = told.ControllerId });

    public void EndVotingForSpecificPlayer(EndVotingForSpecificPlayerEvent told) => TellAll(new MessageEndVotingForSpecificPlayer
    {
        ControllerId = told.ControllerId, HaveDefense = told.HaveDefense, DelayRemoveVotes = told.DelayRemoveVote,
    });

    public void PlayerVoteAddedCallback(VoterAddedEvent told) =>
        TellAll(new MessagePlayerVoteAdded { EntityId = told.Entity.EntityId, VoterEntityId = told.Voter.EntityId, Count = told.Count });

    public void PlayerVoteRemovedCallback(VoterRemovedEvent told) =>
        TellAll(new MessagePlayerVoterRemoved { EntityId = told.Entity.EntityId, VoterEntityId = told.Voter.EntityId, Count = told.Count });

    public void PlayerVoteResetsCallback(VotersResetEvent told) => TellAll(new MessagePlayerVoteReset { EntityId = told.Entity.EntityId });

    public void VoteChangedCallback(VoteChangedEvent told) =>
        TellAll(new MessageVoteChanged { EntityId = told.Entity.EntityId, VoterEntityId = told.Vote?.EntityId ?? -1, Reset = told.Reset });

    public void VoteTargetChangesCallback(VoteTargetChangesEvent told) =>
        TellAll(new MessageVoteTargetChanges { TargetEntityId = told.TargetEntityId, TargetControllerId = told.TargetControllerId });

    public override async Task BringUpToDate(Player player)
    {
        await Wait.Seconds(1);
        var vote = await MasterJobManager.DoJob(new MasterJobIsVoteTime());
        if (!vote.VoteTime) return;
        Tell(player.ConnectionId, new MessageSyncVotes
        {
            Data = vote.Voters.ToDictionary(
                static candidate => candidate.Entity.EntityId,
                static candidate => candidate.VoterList.Select(static voter => voter.EntityId).ToArray()),
            TargetsControllerIds = vote.Targets,
            Tag = vote.Tag,
            Offset = vote.Offset,
        });
    }
}
