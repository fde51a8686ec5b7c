using System.Diagnostics;
using System.Globalization;

namespace Tarnwick.Devtools;

/// <summary>A full friends' table before the match. The benchmark takes the load balancer's place.</summary>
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

    /// <summary>Milliseconds to show the table again after a change to a member; each value is the mean of many.</summary>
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

    /// <summary>Milliseconds for the frames in which changes are shown.</summary>
    public double[] Frames() => Time(frame =>
    {
        if (frame % 10 == 0) hud.PlayerReadyStatusChanged(new("table", All.ToDictionary(static player => player.UniqId, _ => frame % 20 == 0)));
    });
}
