namespace Tarnwick.Match.Client;

/// <summary>Lets the player vote for the present candidate, and shows the candidates' votes at their seats.</summary>
public sealed class MasterWorkerPlayerVoteHud(VotePanel panel, MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds for which the votes stay visible after a vote.</summary>
    const double Lingers = 3;

    string target = "";
    VotingTag tag;
    float offsetTime = -1;
    bool isOpen;
    Routine? lingering;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panel.Active = false;
        panel.buttonAddVote.Pressed += () => Send(CommandNames.PlayerAddVote).Detach(this);
        panel.buttonRemoveVote.Pressed += () => Send(CommandNames.PlayerRemoveVote).Detach(this);
        MasterBroadcast.SubscripBroadcast<StartVotingEvent>(this, StartVoting);
        MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent vote) => EndVoting(vote.DefensePlayerControllerIds));
        MasterBroadcast.SubscripBroadcast(this, (VoteTargetChangesEvent vote) => StartVoteForNewPlayer(vote.TargetControllerId));
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent vote) =>
        {
            (target, isOpen, panel.Active) = ("", false, false);
            Show(vote.ControllerId, vote.HaveDefense ? VoteStatus.Defense : VoteStatus.NoDefense);
        });
        // A moderator may kick the player during the vote.
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent _) => { panel.Active = target.Length > 0 && players.TakesPart; });
        MasterBroadcast.SubscripBroadcast(this, (TurnTimerChangedEvent turn) =>
        {
            if (isOpen && turn.Time <= offsetTime) DisableVoting();
        });
        MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent told) =>
        {
            Count(told.Entity, told.Count);
            // A returning phone gets only this event.
            if (told.Voter.ControllerId == OwnerId && told.Entity.ControllerId == target) VotedButtons(true);
        });
        MasterBroadcast.SubscripBroadcast(this, (VoterRemovedEvent told) => Count(told.Entity, told.Count));
        MasterBroadcast.SubscripBroadcast(this, (VotersResetEvent told) => Count(told.Entity, 0));
        MasterBroadcast.SubscripBroadcast(this, (VoteChangedEvent told) =>
        {
            if (told.Entity.ControllerId == OwnerId) VotedButtons(told.Vote is not null);
        });
        return Task.CompletedTask;
    }

    void StartVoting(StartVotingEvent vote)
    {
        Clear();
        (offsetTime, tag) = (vote.OffsetTime, vote.Tag);
        foreach (var candidate in vote.TargetControllerIds)
        {
            Show(candidate, VoteStatus.NoTarget);
            if (players.Seat(candidate) is { } seat) seat.Votes = 0;
        }
        // A phone that joins during a vote is told the candidate first.
        if (target.Length > 0) StartVoteForNewPlayer(target);
    }

    void EndVoting(string[] defendants)
    {
        panel.Active = false;
        lingering?.Stop();
        foreach (var seat in players.Seats)
            if (!defendants.Contains(seat.Player.ConnectionId)) seat.Vote = null;
        lingering = Run(async me =>
        {
            await me.Seconds(Lingers);
            Clear();
        });
    }

    void Clear()
    {
        lingering?.Stop();
        foreach (var seat in players.Seats) seat.Vote = null;
    }

    void StartVoteForNewPlayer(string candidate)
    {
        (target, isOpen) = (candidate, candidate != OwnerId);
        Show(candidate, VoteStatus.Target);
        panel.Active = players.TakesPart;
        if (isOpen) panel.Ask(players.Named(candidate), tag);
        else panel.TellCandidate();
        VotedButtons(false);
    }

    /// <summary>In the last seconds votes are only counted.</summary>
    void DisableVoting()
    {
        isOpen = false;
        panel.Close(players.Named(target));
        VotedButtons(false);
    }

    void VotedButtons(bool voted) => (panel.buttonAddVote.Active, panel.buttonRemoveVote.Active) = (isOpen && !voted, isOpen && voted);

    void Show(string candidate, VoteStatus status)
    {
        if (players.Seat(candidate) is { } seat) seat.Vote = status;
    }

    void Count(IEntity candidate, int count)
    {
        if (players.Seat(candidate.ControllerId) is { } seat) seat.Votes = count;
    }

    async Task Send(CommandNames command)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
            await MasterJobManager.DoJob(new MasterJobSendCommand(command, new("EntityId", me.EntityId), new("ControllerId", OwnerId)));
    }
}
