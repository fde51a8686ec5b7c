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
        MasterBroadcast.SubscripBroadcast(this, (PlayerStatsChangedEvent told) =>
        {
            if (Seat(told.Entity.ControllerId) is { } seat && told.Stats.TryGetValue("DC", out var away)) seat.IsAway = away > 0;
        });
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

    void Focus(string controllerId)
    {
        foreach (var (id, seat) in seats) seat.IsInFocus = id == controllerId;
    }
}
