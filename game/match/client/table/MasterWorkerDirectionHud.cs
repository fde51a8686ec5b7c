namespace Tarnwick.Match.Client;

/// <summary>Shows the order of the speakers: a glass of tea moves around the table, and the next speaker is marked.</summary>
public sealed class MasterWorkerDirectionHud(MasterWorkerPlayersHud players, Panel table) : MasterWorkerAsync
{
    /// <summary>Distance of the glass from the middle of the table, as a share of the distance to the seats.</summary>
    const float OnTable = .62f;

    SpeakingOrder? order;

    /// <summary>Players who have left for good. They keep their places in the order, because a moderator can withdraw a kick.</summary>
    string[] leavers = [];

    /// <summary>Seats a second.</summary>
    public double speed { get; init; } = 5;

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (StartTurningEvent round) => Begin(round));
        MasterBroadcast.SubscripBroadcast(this, (EndTurningEvent _) => { SetOrder(null); });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
        {
            order?.Speaks(turn.ControllerId, turn.ChallengePermission);
            MarkNext();
        });
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) =>
        {
            order?.Dies(dead.ControllerID);
            MarkNext();
        });
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent told) =>
        {
            leavers = [.. told.DisconnectedPlayers.Where(static player => player.Left).Select(static player => player.UniqId)];
            MarkNext();
        });
        // The server's list starts with the last speaker.
        MasterBroadcast.SubscripBroadcast(this, (EventDrawPlayerDirection told) => DrawDirectionLerp(told.QueueList.Reverse()));
        return Task.CompletedTask;
    }

    /// <summary>Number of players who speak before this one, after the present speaker; null if he won't speak in this round.</summary>
    public int? Before(string id) =>
        order?.Waiting.Except(leavers).Index().Where(next => next.Item == id).Select(static next => (int?)next.Index).FirstOrDefault();

    void Begin(StartTurningEvent round)
    {
        // In scripted rounds the list of speakers is known, starting with the last.
        if (round is { Title: TurnTitle.None, QueueList: [_, ..] queue })
        {
            // A returning phone may join during a challenger's speech.
            Follow(round, new(queue.Reverse().Where(id => players.Seat(id) is { IsOut: false }), allowsChallenges: !round.ShowDirection));
            return;
        }
        // In other rounds only some players speak, and phones don't know who.
        var everybody = round.Title is TurnTitle.FirstDay or TurnTitle.Speaking or TurnTitle.FirstVote or TurnTitle.LastDay;
        if (!everybody) return;
        var seats = players.Seats.OrderBy(static seat => seat.Number).ToArray();
        string[] living = [.. seats.Where(static seat => !seat.IsOut).Select(static seat => seat.Player.ConnectionId)];
        var told = round.QueueList is [_, .. var waiting]
            ? new SpeakingOrder(waiting.Where(living.Contains), allowsChallenges: round.Title == TurnTitle.Speaking)
            : new SpeakingOrder(living, round.StartControllId, round.NextControllerId, [.. seats.Select(static seat => seat.Player.ConnectionId)]);
        Follow(round, told);
    }

    void Follow(StartTurningEvent round, SpeakingOrder told)
    {
        if (round.ShowDirection) DrawDirectionLerp(told.Waiting);
        SetOrder(round.Tag == TurnTag.Speaking ? told : null);
    }

    void SetOrder(SpeakingOrder? value)
    {
        order = value;
        MarkNext();
    }

    void MarkNext()
    {
        foreach (var seat in players.Seats) seat.IsNext = Before(seat.Player.ConnectionId) == 0;
    }

    /// <summary>Moves the glass from seat to seat.</summary>
    public void DrawDirectionLerp(IEnumerable<string> ids)
    {
        var seats = ids.Select(players.Seat).OfType<SeatView>().ToArray();
        if (seats.Length > 0) Run(me => Travel(me, seats));
    }

    async Task Travel(Routine me, SeatView[] seats)
    {
        var guide = new Image("room/tea-glass") { Size = new(120), Offset = seats[0].Offset * OnTable, Opacity = 0 };
        table.Add(guide);
        guide.FadeTo(1, .2);
        foreach (var seat in seats.Skip(1)) await guide.OffsetTo(seat.Offset * OnTable, 1 / speed, Ease.Linear).End;
        await me.Seconds(1);
        await guide.FadeTo(0, .2).End;
        guide.Destroy();
    }
}
