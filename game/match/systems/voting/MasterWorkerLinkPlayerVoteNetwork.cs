namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone how the vote goes.</summary>
public sealed class MasterWorkerLinkPlayerVoteNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void StartVotingCallback(StartVotingEvent told) =>
        Send(new MessageStartVoting { TargetsControllerIds = told.TargetControllerIds, Tag = told.Tag });

    public void EndVotingCallback(EndVotingEvent told) => Send(new MessageEndVoting { DefensePlayers = told.DefensePlayerControllerIds });

    public void StartVotingForSpecificPlayer(StartVotingForSpecificPlayerEvent told) =>
        Send(new MessageStartVotingForSpecificPlayer { EntityId = told.EntityId, ControllerId = told.ControllerId });

    public void EndVotingForSpecificPlayer(EndVotingForSpecificPlayerEvent told) => Send(new MessageEndVotingForSpecificPlayer
    {
        ControllerId = told.ControllerId, HaveDefense = told.HaveDefense, DelayRemoveVotes = told.DelayRemoveVote,
    });

    public void PlayerVoteAddedCallback(VoterAddedEvent told) =>
        Send(new MessagePlayerVoteAdded { EntityId = told.Entity.EntityId, VoterEntityId = told.Voter.EntityId, Count = told.Count });

    public void PlayerVoteRemovedCallback(VoterRemovedEvent told) =>
        Send(new MessagePlayerVoterRemoved { EntityId = told.Entity.EntityId, VoterEntityId = told.Voter.EntityId, Count = told.Count });

    public void PlayerVoteResetsCallback(VotersResetEvent told) => Send(new MessagePlayerVoteReset { EntityId = told.Entity.EntityId });

    public void VoteChangedCallback(VoteChangedEvent told) =>
        Send(new MessageVoteChanged { EntityId = told.Entity.EntityId, VoterEntityId = told.Vote?.EntityId ?? -1, Reset = told.Reset });

    public void VoteTargetChangesCallback(VoteTargetChangesEvent told) =>
        Send(new MessageVoteTargetChanges { TargetEntityId = told.TargetEntityId, TargetControllerId = told.TargetControllerId });

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
