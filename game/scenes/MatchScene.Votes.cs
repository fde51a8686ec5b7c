namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerPlayerVote votes = new();
    readonly MasterWorkerVotingManager votingManager = new();
    readonly MasterWorkerStatusQuery statusQuery = new();
    readonly MasterWorkerLinkPlayerVoteNetwork voteNetwork = new();
    readonly MasterWorkerLinkStatusQueryNetwork queryNetwork = new();

    void BindVotes()
    {
        var voteLink = new MasterWorkerLinkPlayerVote();
        var queryLink = new MasterWorkerLinkStatusQuery();
        votes.Links = [voteLink];
        statusQuery.Links = [queryLink];

        turns.onStartVotingEvent.Add(voteLink.StartVoting);
        turns.onTurnVotePlayerStartEvent.Add(voteLink.StartVotingForSpecificPlayer);
        turns.onTurnVotePlayerEndEvent.Add(voteLink.EndVotingForSpecificPlayer);
        turns.onEndVotingEvent.Add(voteLink.EndVoting);

        // Its votes are for programs and scripts that come later: nothing starts one yet.
        votingManager.OnStartVotingEvent.Add(voteLink.StartVoting);
        votingManager.OnStartVoteForSpecificPlayerEvent.Add(turn => votes.StartVotingForSpecificPlayer(turn.EntityId, turn.ControllerId));
        votingManager.OnEndVoteForSpecificPlayerEvent.Add(turn => votes.EndVotingForSpecificPlayer(turn.ControllerId, turn.HaveDefense, turn.DelayRemoveVote));
        votingManager.OnEndVotingEvent.Add(voteLink.EndVoting);

        votes.onStartVoting.Add(voteNetwork.StartVotingCallback);
        votes.onEndVoting.Add(voteNetwork.EndVotingCallback);
        votes.onStartVotingForSpecificPlayerEvent.Add(voteNetwork.StartVotingForSpecificPlayer);
        votes.onEndVotingForSpecificPlayerEvent.Add(voteNetwork.EndVotingForSpecificPlayer);
        votes.onVoterAddedEvent.Add(voteNetwork.PlayerVoteAddedCallback);
        votes.onVoterRemovedEvent.Add(voteNetwork.PlayerVoteRemovedCallback);
        votes.onVotersResetEvent.Add(voteNetwork.PlayerVoteResetsCallback);
        votes.onVoteChangedEvent.Add(voteNetwork.VoteChangedCallback);
        votes.onVoterChanged.Add(voteNetwork.VoteTargetChangesCallback);

        statusQuery.onStatusQueryStart.Add(queryNetwork.StatusQueryStartCallback);
        statusQuery.onStatusQueryEnd.Add(queryNetwork.StatusQueryEndCallback);
        statusQuery.onStatusQueryVoteListChanged.Add(queryNetwork.StatusQueryVoterListChangedCallback);

        command.On(CommandNames.PlayerAddVote, From.TheLiving, voteLink.AddVote, senderKey: "EntityId");
        command.On(CommandNames.PlayerRemoveVote, From.TheLiving, voteLink.RemoveVote, senderKey: "EntityId");
        command.On(CommandNames.SetVoteTarget, From.Moderators, voteLink.SetTarget);
        command.On(CommandNames.ResetVotes, From.Moderators, voteLink.Reset);
        command.On(CommandNames.StatusQueryVote, From.TheLiving, queryLink.Ask, senderKey: "ControllerId");
    }
}
