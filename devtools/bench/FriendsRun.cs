using System.Diagnostics;
using System.Globalization;
using Tarnwick.Lobby;

namespace Tarnwick.Devtools;

/// <summary>A friends' table with every seat taken, before the match. The phone is told what a load balancer would tell.</summary>
sealed class FriendsRun : PhoneRun
{
    const int Players = 12, Moderators = 2;

    readonly MasterWorkerCustomMatchHud hud;

    public FriendsRun() : base(GalleryScene.Name)
    {
        Process.Scenes.Define("Friends", static () =>
        {
            var room = new TableWindow();
            return
            [
                .. WorkerScene.Of([new MasterWorkerCustomMatchHud(new(), room) { MatchButtons = [], LeaveQueue = static () => { } }]),
                new Canvas("Windows") { Children = [room] },
            ];
        });
        Process.Run(() => Process.Scenes.Load("Friends").Detach(this));
        Pass(10);
        hud = Process.Scenes.Find<MasterWorkerCustomMatchHud>()!;
        Process.Run(() =>
        {
            hud.JoinedLobby(new("میز بچه‌های محله‌ی بالا", "table",
                new() { MaxPlayer = Players, MaxWatchMan = Moderators, Setup = "Classic", CanStart = true, Deck = "{}" }, []));
            hud.PlayersStatusesChanged(new("table", "", All.ToDictionary(static player => player.UniqId, static player => player.UniqId == "0" ? 0 : 2)));
            hud.MatchPlayerChanged(new(
                [new(FriendsTable.Moderators, All[..Moderators], 0, Moderators), new(FriendsTable.Players, All[Moderators..], 1, Players)], [], [], false));
        });
        Pass(60);
    }

    static LobbyPlayerInfo[] All { get; } = [.. Enumerable.Range(0, Players + Moderators).Select(static seat =>
        new LobbyPlayerInfo(string.Create(CultureInfo.InvariantCulture, $"{seat}"), $"شاهزاده خانم گلاب‌افشان {seat + 1}",
            new([new("Color", seat), new("VoiceChat", seat % 3 > 0)])))];

    /// <summary>How long it takes to show all of it anew, whenever something about somebody has changed: each the mean of many.</summary>
    public double[] News() => [.. Enumerable.Range(0, 600).Chunk(50).Select(rounds => rounds.Average(Change)).Skip(1)];

    double Change(int round)
    {
        var watch = Stopwatch.StartNew();
        Process.Run(() =>
            hud.PlayerReadyStatusChanged(new("table", All.Index().ToDictionary(static one => one.Item.UniqId, one => (one.Index + round) % 2 == 0))));
        var time = watch.Elapsed.TotalMilliseconds;
        Next();
        return time;
    }

    /// <summary>The frames in which it is seen.</summary>
    public double[] Frames() => Time(frame =>
    {
        if (frame % 10 == 0) hud.PlayerReadyStatusChanged(new("table", All.ToDictionary(static player => player.UniqId, _ => frame % 20 == 0)));
    });
}
