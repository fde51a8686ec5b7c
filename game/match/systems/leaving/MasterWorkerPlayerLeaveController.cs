namespace Tarnwick.Match.Systems;

/// <summary>
/// The book of who is connected, away, dead and gone. In one match a player may be away for so long in all; then he has left, and the
/// scenario takes him out of the game. A phone has the server's book as it was last told.
/// </summary>
public sealed class MasterWorkerPlayerLeaveController : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<DisconnectedPlayersChangedEvent> disconnectedPlayersChangedEvent = new();
    public readonly MasterWorkerEvent<PlayerLeavedGameEvent> playerLeavedGameEvent = new();

    PlayerDisconnectInfo[] players = [];
    bool isPaused, isSafeToLeave, isOver;

    /// <summary>The seconds that a player may be away in the whole match.</summary>
    public float timeToLeavePlayer { get; init; } = 150;
    public required IReadOnlyList<KickReason> kickReasons { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayersDisconnectInfo _) => new MasterJobGetPlayersDisconnectInfoCallback([.. players]));
        MasterJobManager.SubscriptJob(this, (MasterJobGetLeavedGames _) => new MasterJobGetLeavedGamesCallback([.. Leavers]));
        return Task.CompletedTask;
    }

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobLeftPlayersKicked _) =>
        {
            foreach (var leaver in Leavers) leaver.Kicked = true;
            Publish();
            return new MasterJobLeftPlayersKickedCallback(true);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobForceLeaveOnePlayer job) =>
        {
            if (GetPlayer(job.UniqueId) is { } player) await Leave(player, job.ReasonId);
            Publish();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobUndoLeaveForOnePlayer job) =>
        {
            if (GetPlayer(job.UniqueId) is { Left: true, Kicked: false, ReasonId: LeaveReasons.Moderator } player)
                (player.Left, player.LeftDay, player.ReasonId, player.ReasonTitle) = (false, -1, -1, "");
            Publish();
        });
        Run(me => me.EachSecond(Count));
        return Task.CompletedTask;
    }

    IEnumerable<PlayerDisconnectInfo> Leavers => players.Where(static player => player.Left);

    PlayerDisconnectInfo? GetPlayer(string uniqId) => Array.Find(players, player => player.UniqId == uniqId);

    void Publish() => disconnectedPlayersChangedEvent.Announce(new([.. players]));

    /// <summary>Takes over who is connected. Whoever comes back finds the time that he has left, not what he began with.</summary>
    public void UpdateConnections(Player[] seated)
    {
        var changes = false;
        foreach (var player in seated)
        {
            var (known, connected) = (GetPlayer(player.UniqId), player.PeerId != -1);
            if (known?.Connected == connected) continue;
            if (known is null) players = [.. players, known = new(player.UniqId) { Timer = timeToLeavePlayer }];
            (known.Connected, known.Excused) = (connected, !connected && isSafeToLeave);
            changes = true;
        }
        if (changes) Publish();
    }

    public void OnDeadPlayer(string uniqId)
    {
        if (GetPlayer(uniqId) is not { } player) return;
        player.Freeze = true;
        Publish();
    }

    /// <summary>In a moderator's pause nobody loses time.</summary>
    public void UpdateTimerTag(TimerTag timer) => isPaused = timer == TimerTag.Extra;

    public void LetLeave() => isSafeToLeave = true;

    public void StopCheckForLeavers() => isOver = true;

    bool Count()
    {
        var away = players.Where(static player => player is { Connected: false, Freeze: false, Left: false }).ToArray();
        if (isPaused || away is []) return !isOver;
        foreach (var player in away)
            if (--player.Timer <= 0) Leave(player, LeaveReasons.TimeIsUp).Detach(this);
        Publish();
        return !isOver;
    }

    async Task Leave(PlayerDisconnectInfo player, int reason)
    {
        (player.Left, player.ReasonId) = (true, reason);
        player.ReasonTitle = kickReasons.FirstOrDefault(known => known.reasonId == reason)?.reasonTitle ?? "";
        player.LeftDay = (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;
        if (reason == LeaveReasons.TimeIsUp)
            await playerLeavedGameEvent.RaiseAndBroadcast(new(player.UniqId, player.Timer, timeToLeavePlayer));
    }

    /// <summary>A phone takes the server's book over.</summary>
    public void UpdateDisconnectList(PlayerDisconnectInfo[] told)
    {
        players = told;
        Publish();
    }
}
