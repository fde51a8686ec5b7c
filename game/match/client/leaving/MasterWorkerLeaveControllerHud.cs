namespace Tarnwick.Match.Client;

/// <summary>Shows above a seat how long its player may still be away, or that he won't return.</summary>
public sealed class MasterWorkerLeaveControllerHud(MasterWorkerPlayersHud players) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent told) =>
        {
            foreach (var player in told.DisconnectedPlayers)
                if (players.Seat(player.UniqId) is { } seat) Show(seat, player);
        });
        return Task.CompletedTask;
    }

    static void Show(SeatView seat, PlayerDisconnectInfo player)
    {
        seat.HasLeft = player.Left;
        switch (player)
        {
            case { Freeze: true }: seat.TimeAway = ""; break;
            case { Left: true, ReasonId: LeaveReasons.Moderator }: seat.LeftText = "اخراج"; break;
            case { Kicked: true } or { Connected: true }: seat.TimeAway = ""; break;
            case { Left: true }: seat.LeftText = "رفت"; break;
            default: seat.TimeAway = Minutes((int)player.Timer); break;
        }
    }

    static string Minutes(int seconds) => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}");
}
