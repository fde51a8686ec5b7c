using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows in which order the players will speak: a glass of tea goes round the table, and whoever is next is marked.</summary>
public sealed class MasterWorkerDirectionHud(MasterWorkerPlayersHud players, Panel table) : MasterWorkerAsync
{
    /// <summary>How far from the middle of the table the glass goes, as a share of the way to the seats.</summary>
    const float OnTable = .62f;

    SpeakingOrder? order;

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
        MasterBroadcast.SubscripBroadcast(this, (Tarnwick.Match.Systems.PlayerDeadEvent dead) =>
        {
            order?.Dies(dead.ControllerID);
            MarkNext();
        });
        // The server's list begins with whoever speaks last.
        MasterBroadcast.SubscripBroadcast(this, (EventDrawPlayerDirection told) => DrawDirectionLerp(told.QueueList.Reverse()));
        return Task.CompletedTask;
    }

    /// <summary>How many speak before a player, after the one who speaks now; nothing if he won't speak in this round any more.</summary>
    public int? Before(string id) => order?.Waiting.Index().Where(next => next.Item == id).Select(static next => (int?)next.Index).FirstOrDefault();

    void Begin(StartTurningEvent round)
    {
        // Scripts tell who speaks, and begin with whoever comes last.
        if (round is { Title: TurnTitle.None, QueueList: [_, ..] queue })
        {
            // A phone that returns may come to a challenger's speech.
            Follow(round, new(queue.Reverse().Where(id => players.Seat(id) is { IsDead: false }), allowsChallenges: !round.ShowDirection));
            return;
        }
        // In the other rounds not everybody speaks, and a phone isn't told who does.
        var everybody = round.Title is TurnTitle.FirstDay or TurnTitle.Speaking or TurnTitle.FirstVote or TurnTitle.LastDay;
        if (!everybody) return;
        var seats = players.Seats.OrderBy(static seat => seat.Number).ToArray();
        string[] living = [.. seats.Where(static seat => !seat.IsDead).Select(static seat => seat.Player.ConnectionId)];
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
        foreach (var seat in players.Seats) seat.IsNext = seat.Player.ConnectionId == order?.Next;
    }

    /// <summary>Lets the glass go from seat to seat.</summary>
    public void DrawDirectionLerp(IEnumerable<string> ids)
    {
        var places = ids.Select(players.Seat).OfType<SeatView>().Select(static seat => seat.Offset * OnTable).ToArray();
        if (places.Length > 0) Run(me => Travel(me, places));
    }

    async Task Travel(Routine me, Vector2[] places)
    {
        var guide = new Image("room/tea-glass") { Size = new(120), Offset = places[0], Opacity = 0 };
        table.Add(guide);
        guide.FadeTo(1, .2);
        foreach (var place in places.Skip(1)) await guide.OffsetTo(place, 1 / speed, Ease.Linear).End;
        await me.Seconds(1);
        await guide.FadeTo(0, .2).End;
        guide.Destroy();
    }
}
