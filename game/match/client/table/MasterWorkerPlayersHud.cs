namespace Tarnwick.Match.Client;

/// <summary>Shows who sits where, who speaks, who is dead or away.</summary>
public sealed class MasterWorkerPlayersHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    readonly Dictionary<string, SeatView> seats = [];

    /// <summary>Where the seats are put; its middle is the middle of the world.</summary>
    public required Panel table { get; init; }

    public string OwnerId { get; set; } = "";

    public IEnumerable<SeatView> Seats => seats.Values;

    public SeatView? Seat(string controllerId) => seats.GetValueOrDefault(controllerId);

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) => Sit(told.PlayerType, told.Player));
        MasterBroadcast.SubscripBroadcast(this, (PlayerUpdatedEvent told) => Sit(told.Type, told.Player));
        MasterBroadcast.SubscripBroadcast(this, (Tarnwick.Match.Server.PlayerDeadEvent told) =>
        {
            if (Seat(told.ControllerID) is { } seat) seat.IsDead = true;
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectAddedEvent told) => Mark(told.Entity, told.Status.StatusName, true));
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectRemovedEvent told) => Mark(told.Entity, told.Status.StatusName, false));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Focus(turn.ControllerId));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => Focus(""));
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) => Focus(vote.ControllerId));
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent _) => Focus(""));
        return Task.CompletedTask;
    }

    void Sit(PlayerTypeEnum type, Player player)
    {
        if (type != PlayerTypeEnum.InGame || player.Entity is not { } entity || seats.ContainsKey(player.ConnectionId)) return;
        var place = entity.TargetObject.WorldPosition;
        var seat = new SeatView(player, entity.PlayerNumber() + 1, player.ConnectionId == PublicData.Instance.dataHandler.Text("UniqId"))
        {
            Offset = new(place.X * 100, -place.Y * 100),
        };
        seats[player.ConnectionId] = seat;
        table.Add(seat);
    }

    void Mark(IEntity entity, string effect, bool on)
    {
        if (effect == StatusEffectsData.DISCONNECT && Seat(entity.ControllerId) is { } seat) seat.IsAway = on;
    }

    void Focus(string controllerId)
    {
        foreach (var (id, seat) in seats) seat.IsInFocus = id == controllerId;
    }
}
