namespace Tarnwick.Match.Client;

/// <summary>Lets the player vote on whoever is voted on, and shows everybody's votes over the seats.</summary>
public sealed class MasterWorkerPlayerVoteHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    bool voted;

    public required MasterWorkerPlayersHud players { get; init; }
    public required Widget panelVote { get; init; }
    public required Label textTarget { get; init; }
    public required Button buttonAddVote { get; init; }
    public required Button buttonRemoveVote { get; init; }
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panelVote.Active = false;
        buttonAddVote.Pressed += () => Send(CommandNames.PlayerAddVote);
        buttonRemoveVote.Pressed += () => Send(CommandNames.PlayerRemoveVote);
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) => Open(vote.ControllerId));
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent _) => { panelVote.Active = false; });
        MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent _) =>
        {
            foreach (var seat in players.Seats) seat.Votes = 0;
        });
        MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent told) => Count(told.Entity, told.Count));
        MasterBroadcast.SubscripBroadcast(this, (VoterRemovedEvent told) => Count(told.Entity, told.Count));
        MasterBroadcast.SubscripBroadcast(this, (VotersResetEvent told) => Count(told.Entity, 0));
        MasterBroadcast.SubscripBroadcast(this, (VoteChangedEvent told) =>
        {
            if (told.Entity.ControllerId == OwnerId) SetVoted(told.Vote is not null);
        });
        return Task.CompletedTask;
    }

    async Task Open(string candidate)
    {
        SetVoted(false);
        var dead = (await MasterJobManager.DoJob(new MasterJobIsPlayerDead(OwnerId))).IsDead;
        panelVote.Active = !dead;
        buttonAddVote.Interactable = candidate != OwnerId;
        var name = Markup.Escape(players.Seat(candidate)?.Player.DisplayName ?? "");
        textTarget.Spans = Markup.Read(candidate == OwnerId
            ? "به خودت رأی می‌دهند؛ صبر کن."
            : $"<b><color=yellow>{name}</color></b> باید از خودش دفاع کند؟");
    }

    void SetVoted(bool value)
    {
        voted = value;
        (buttonAddVote.Active, buttonRemoveVote.Active) = (!voted, voted);
    }

    void Count(IEntity entity, int count)
    {
        if (players.Seat(entity.ControllerId) is { } seat) seat.Votes = count;
    }

    void Send(CommandNames command)
    {
        Vote().Detach(this);

        async Task Vote()
        {
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
                await MasterJobManager.DoJob(new MasterJobSendCommand(command, new("EntityId", me.EntityId), new("ControllerId", OwnerId)));
        }
    }
}
