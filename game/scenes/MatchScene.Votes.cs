namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerPlayerVote votes = new();
    readonly MasterWorkerStatusQuery statusQuery = new();

    void BindVotes()
    {
        var voteLink = new MasterWorkerLinkPlayerVote();
        var voteNetwork = new MasterWorkerLinkPlayerVoteNetwork();
        var queryLink = new MasterWorkerLinkStatusQuery();
        var queryNetwork = new MasterWorkerLinkStatusQueryNetwork();
        votes.Links = [voteLink];
        statusQuery.Links = [queryLink];
        network.Links = [.. network.Links, voteNetwork, queryNetwork];

        turns.onStartVotingEvent.Add(voteLink.StartVoting);
        turns.onTurnVotePlayerStartEvent.Add(voteLink.StartVotingForSpecificPlayer);
        turns.onTurnVotePlayerEndEvent.Add(voteLink.EndVotingForSpecificPlayer);
        turns.onEndVotingEvent.Add(voteLink.EndVoting);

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

        command.onCommandReceivedEvent.Add(voteLink.CommandReceivedCallback);
        command.onCommandReceivedEvent.Add(queryLink.CommandReceivedCallback);
    }
}
