namespace Tarnwick.Match.Systems;

/// <summary>
/// Lists who is connected, away, dead and gone. A player may be away for a limited time in the whole match; after that he has left for good, and the scenario
/// takes him out of the game. A phone has the server's list.
/// </summary>
public sealed class MasterWorkerPlayerLeaveController : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<DisconnectedPlayersChangedEvent> disconnectedPlayersChangedEvent = new();
    public readonly MasterWorkerEvent<PlayerLeavedGameEvent> playerLeavedGameEvent = new();

    readonly List<ConnectionStatusData> history = [];
    PlayerDisconnectInfo[] players = [];
    bool isPaused, isSafeToLeave, isOver;

    /// <summary>Seconds that a player may be away in the whole match.</summary>
    public float timeToLeavePlayer { get; init; } = 150;
    public required IReadOnlyList<KickReason> kickReasons { get; init; }

    /// <summary>While true, nobody's time runs out.</summary>
    public Getter<bool> pauseCounter { get; init; } = false;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayersDisconnectInfo _) => new MasterJobGetPlayersDisconnectInfoCallback([.. players]));
        MasterJobManager.SubscriptJob(this, (MasterJobGetLeavedGames _) => new MasterJobGetLeavedGamesCallback([.. Leavers]));
        MasterJobManager.SubscriptJob(this, (MasterJobGetConnectionDatas _) => new MasterJobGetConnectionDatasCallback([.. Leavers], [.. history]));
        return Task.CompletedTask;
    }

    public override async Task ServerActiveMasterWorker()
    {
        // Players who never join are listed too.
        players = [.. ((await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data?.UniqIds ?? []).Select(New)];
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
        MasterJobManager.SubscriptJob(this, async (MasterJobUndoLeaveForOnePlayer job) =>
        {
            if (GetPlayer(job.UniqueId) is { Left: true, Kicked: false, ReasonId: LeaveReasons.Moderator } player)
            {
                player.Left = false;
                player.LeftDay = -1;
                player.ReasonId = -1;
                player.ReasonTitle = "";
                (await VoiceOf(player))?.TakeBack();
            }
            Publish();
        });
        Run(me => me.EachSecond(Count));
    }

    PlayerDisconnectInfo New(string uniqId) => new(uniqId) { Timer = timeToLeavePlayer };

    IEnumerable<PlayerDisconnectInfo> Leavers => players.Where(static player => player.Left);

    static async Task<WorkerCommunicate?> VoiceOf(PlayerDisconnectInfo player) =>
        (await MasterJobManager.DoJob(new MasterJobGetPlayer(player.UniqId))).Player?.Entity.FindWorker<WorkerCommunicate>();

    PlayerDisconnectInfo? GetPlayer(string uniqId) => Array.Find(players, player => player.UniqId == uniqId);

    void Publish() => disconnectedPlayersChangedEvent.Announce(new([.. players]));

    /// <summary>Updates who is connected. A returning player keeps only the time that he has left.</summary>
    public void UpdateConnections(Player[] seated)
    {
        var changes = false;
        foreach (var player in seated)
        {
            var (known, connected) = (GetPlayer(player.UniqId), player.PeerId != -1);
            if (known?.Connected == connected) continue;
            if (known is null) players = [.. players, known = New(player.UniqId)];
            else if (connected) StoreConnectionStatusData(known, "Reconnect").Detach(this);
            known.Connected = connected;
            // A player who was free to go isn't punished for coming back to watch.
            known.Excused = known is { Left: true, Excused: true } || !connected && isSafeToLeave;
            changes = true;
        }
        if (changes) Publish();
    }

    async Task StoreConnectionStatusData(PlayerDisconnectInfo player, string status)
    {
        var day = (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;
        var time = TimeSpan.FromSeconds((int)Process.Time);
        history.Add(new(player.UniqId, day, status, (int)time.TotalSeconds, $"{(int)time.TotalHours}:{time.Minutes}:{time.Seconds}",
            player.Timer, (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight, player.Freeze));
    }

    /// <summary>Makes an idle player leave.</summary>
    public void AFKDetected(EventAFKDetected idle)
    {
        if (GetPlayer(idle.ControllerId) is { } player) (player.ForceDC, player.Timer) = (true, 0);
    }

    public void OnDeadPlayer(string uniqId)
    {
        if (GetPlayer(uniqId) is not { } player) return;
        player.Freeze = true;
        Publish();
    }

    /// <summary>A moderator's pause costs nobody time.</summary>
    public void UpdateTimerTag(TimerTag timer) => isPaused = timer == TimerTag.Extra;

    public void AllowLeaving() => isSafeToLeave = true;

    public void StopCheckForLeavers() => isOver = true;

    bool Count()
    {
        var away = players.Where(static player => player is { Left: false } and ({ Connected: false, Freeze: false } or { ForceDC: true })).ToArray();
        if (isPaused || away is [] || pauseCounter.Get(new())) return !isOver;
        foreach (var player in away)
            if (--player.Timer <= 0) Leave(player, player.ForceDC ? LeaveReasons.Idle : LeaveReasons.TimeIsUp).Detach(this);
        Publish();
        return !isOver;
    }

    async Task Leave(PlayerDisconnectInfo player, int reason)
    {
        (player.Left, player.ReasonId) = (true, reason);
        player.ReasonTitle = kickReasons.FirstOrDefault(known => known.reasonId == reason)?.reasonTitle ?? "";
        player.LeftDay = (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;
        // He is only taken out of the game later, and mustn't be heard until then.
        (await VoiceOf(player))?.CutOff();
        if (reason == LeaveReasons.TimeIsUp)
            await playerLeavedGameEvent.RaiseAndBroadcast(new(player.UniqId, player.Timer, timeToLeavePlayer));
    }

    /// <summary>Takes over the server's list on a phone.</summary>
    public void UpdateDisconnectList(PlayerDisconnectInfo[] told)
    {
        players = told;
        Publish();
    }
}
