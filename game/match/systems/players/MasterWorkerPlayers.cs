namespace Tarnwick.Match.Systems;

/// <summary>Knows every seated player of a match. The server seats them; phones follow it.</summary>
public sealed class MasterWorkerPlayers : MasterWorkerNetworkAsync, IMasterWorkerOwnerId
{
    const int UsualSeats = 12, WatchManSeats = 2;

    public readonly MasterWorkerEvent<PlayerAddedEvent> onPlayerAddedEvent = new();
    public readonly MasterWorkerEvent<PlayerValidateFailedEvent> onValidationFailed = new();
    public readonly MasterWorkerEvent<PlayerRemovedEvent> onPlayerRemovedEvent = new();
    public readonly MasterWorkerEvent<PlayerUpdatedEvent> onPlayerUpdatedEvent = new();
    public readonly MasterWorkerEvent<PlayersChangedEvent> onPlayersChangedEvent = new();
    public readonly MasterWorkerEvent<PlayerDeadEvent> onPlayerDeadEvent = new();
    public readonly MasterWorkerEvent<DeadCountChangeEvent> onDeadCountChange = new();

    readonly Dictionary<string, Task> seatings = [];
    Dictionary<TeamNames, PlayerDeadRelatedInfo> deadNumber = new()
    {
        [TeamNames.Mafia] = new(0, 0),
        [TeamNames.Citizen] = new(0, 0),
        [TeamNames.Independent] = new(0, 0),
    };
    PlayerGroupInGame inGame = null!;
    BasePlayerGroup[] playerGroups = [];

    /// <summary>Players who have left for good. They don't count as living, even before they are taken out of the game.</summary>
    public IReadOnlyCollection<string> Leavers { get; set; } = [];

    public required Template playerObject { get; init; }

    /// <summary>Tells scripts the number of seats.</summary>
    public Setter<double>? m_SetInGamePlayers { get; init; }
    public string OwnerId { get; set; } = "";

    public override async Task ActiveMasterWorker()
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        var seats = match is { UniqIds.Length: > 0 } ? match.UniqIds.Length : UsualSeats;
        m_SetInGamePlayers?.Set(seats, new(Object));
        ModulesHandler = new(new ValidatePlayer(), new AddPlayer(), new RemovePlayer(), new GetPlayer());
        inGame = new(this, seats);
        playerGroups = [inGame, new PlayerGroupWatchMan(this)];

        MasterJobManager.SubscriptJob(this, async (MasterJobGetPlayer job) =>
        {
            var group = FindGroup(job.ControllerId);
            var found = await ModulesHandler.ModuleRequest(new GetPlayerArgs(group?.Players ?? [], job.ControllerId, job.EntityId));
            return new MasterJobGetPlayerCallback(found.Player, group?.PlayerType ?? PlayerTypeEnum.InGame);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllPlayers job) =>
            new MasterJobGetAllPlayersCallback(GetAllPlayers(alive: !job.AllPlayers)));
        MasterJobManager.SubscriptJob(this, async (MasterJobRemovePlayer job) =>
            new MasterJobRemovePlayerCallback(await RemovePlayer(job.ControllerId)));
        MasterJobManager.SubscriptJob(this, (MasterJobAddPlayer job) =>
        {
            ValidateAndAddPlayer(new(job.UniqId, -1, job.UniqId, job.DisplayName, [], -1), job.DeviceId, job.Force).Detach(this);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobIsPlayerDead job) =>
            new MasterJobIsPlayerDeadCallback(!GetAllPlayers(alive: true).Any(player => player.ConnectionId == job.ControllerId)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayerWithNetPeer job) =>
            new MasterJobGetPlayerWithNetPeerCallback(inGame.GetPlayer(job.Peer)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetRelatedData _) => new MasterJobGetRelatedDataCallback(deadNumber));
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayerGroups _) => new MasterJobGetPlayerGroupsCallback(GetAllPlayerGroups()));
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayerSortSequences _) =>
            new MasterJobGetPlayerSortSequencesCallback(seats, WatchManSeats));
        MasterJobManager.SubscriptJob(this, (MasterJobGetGroupPlayers job) =>
            new MasterJobGetGroupPlayersCallback(job.Group, [.. FindPlayerGroup(job.Group)?.Players ?? []]));
    }

    // Seats.

    BasePlayerGroup? FindPlayerGroup(PlayerTypeEnum type) => Array.Find(playerGroups, group => group.PlayerType == type);

    BasePlayerGroup? FindGroup(string uniqId) => Array.Find(playerGroups, group => group.GetPlayer(uniqId) is not null);

    public Player? GetPlayerByUniqId(string uniqId) => FindGroup(uniqId)?.GetPlayer(uniqId);

    /// <summary>Players at the table, with or without the dead.</summary>
    public Player[] GetAllPlayers(bool alive) =>
        alive ? [.. inGame.GetAlivePlayers().Where(player => !Leavers.Contains(player.UniqId))] : [.. inGame.Players];

    public Player[] GetAllWatchMen() => [.. FindPlayerGroup(PlayerTypeEnum.WatchMan)?.Players ?? []];

    public Dictionary<PlayerTypeEnum, Player[]> GetAllPlayerGroups() =>
        playerGroups.ToDictionary(static group => group.PlayerType, static group => group.Players.ToArray());

    public void SortPlayerList()
    {
        foreach (var group in playerGroups) group.SortPlayerListBaseOnNumber();
    }

    // Joining.

    /// <summary>Seats a player in the first group that has a place for him, or refuses him.</summary>
    public async Task ValidateAndAddPlayer(Player joining, string deviceId, bool force = false)
    {
        foreach (var group in playerGroups)
        {
            if (!force && !await group.ValidatePlayer(joining.ConnectionId, deviceId)) continue;
            await Seat(group, joining);
            return;
        }
        await onValidationFailed.RaiseAndBroadcast(new(joining.UniqId, joining.PeerId));
    }

    async Task Seat(BasePlayerGroup group, Player joining)
    {
        var (player, added) = await InTurn(joining.ConnectionId, () => group.AddPlayer(joining));
        await onPlayersChangedEvent.RaiseAndBroadcast(new(group.PlayerType, GetAllPlayerGroups(), player));
        if (added) await onPlayerAddedEvent.RaiseAndBroadcast(new(group.PlayerType, player));
        else await onPlayerUpdatedEvent.RaiseAndBroadcast(new(group.PlayerType, player));
    }

    /// <summary>Seats the same player only once at a time, or he would get two entities.</summary>
    async Task<T> InTurn<T>(string id, Func<Task<T>> seating)
    {
        while (seatings.TryGetValue(id, out var before)) await before;
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        seatings[id] = done.Task;
        try { return await seating(); }
        finally
        {
            seatings.Remove(id);
            done.SetResult();
        }
    }

    // Leaving.

    /// <summary>Notes that a phone's connection is lost. Its player can return to his seat.</summary>
    public async Task RemovePeerToPlayer(int peerId)
    {
        foreach (var group in playerGroups)
            if (group.PlayerDisconnected(peerId))
                await onPlayersChangedEvent.RaiseAndBroadcast(new(group.PlayerType, GetAllPlayerGroups(), null));
    }

    /// <summary>Called when a player has died or left for good; false when nobody with this id is seated.</summary>
    public async Task<bool> RemovePlayer(string connectionId)
    {
        if (FindGroup(connectionId) is not { } group || group.RemovePlayer(connectionId) is not { } player) return false;
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(connectionId))).Entity;
        if (IsServer) await CountDead(role);
        else if (role is not null) MasterJobManager.DoJob(new MasterJobDeSpawn(role.TargetObject, role)).Detach(this);
        onPlayersChangedEvent.Raise(new(group.PlayerType, GetAllPlayerGroups(), null));
        await onPlayerDeadEvent.RaiseAndBroadcast(new(player.EntityId, player.ConnectionId));
        await onPlayerRemovedEvent.RaiseAndBroadcast(new(group.PlayerType, player));
        return true;
    }

    /// <summary>Counts a death only once, as it is reported again when a dead player leaves. Players without a role don't count.</summary>
    async Task CountDead(EntityBaseCharacter? role)
    {
        if (role?.FindWorker<WorkerCharacterDead>() is not { IsDead: false } life) return;
        life.Dead();
        var day = (await MasterJobManager.DoJob(new MasterJobDayDetail())).DayCount;
        if (!deadNumber.TryGetValue(role.Character.team, out var dead)) return;
        deadNumber[role.Character.team] = new(dead.Count + 1, day);
        onDeadCountChange.Raise(new(deadNumber));
    }

    // On a phone, from the server.

    public Task ValidateAndAddInGroup(PlayerTypeEnum type, Player told) =>
        FindPlayerGroup(type) is { } group ? Seat(group, told) : Task.CompletedTask;

    public async Task ResetGroup(PlayerTypeEnum type)
    {
        if (FindPlayerGroup(type) is not { } group) return;
        group.Players.Clear();
        await onPlayersChangedEvent.RaiseAndBroadcast(new(type, GetAllPlayerGroups(), null));
    }

    public void UpdatePlayer(
        PlayerTypeEnum type, string connectionId, string uniqId, string displayName, CustomDynamicData[] data, int peerId) =>
        FindPlayerGroup(type)?.GetPlayer(connectionId)?.Update(connectionId, uniqId, displayName, data, peerId);

    public void SetDeadNumber(Dictionary<TeamNames, PlayerDeadRelatedInfo> counts) => deadNumber = counts;
}
