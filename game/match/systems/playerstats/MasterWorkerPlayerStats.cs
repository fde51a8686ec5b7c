namespace Tarnwick.Match.Systems;

/// <summary>Knows the battery and connection of each player's phone.</summary>
public sealed class MasterWorkerPlayerStats : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<PlayerStatsChangedEvent> onPlayerStatsChangedEvent = new();

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerPlayerStats>(entity, out var worker)) return;
        worker.OnStatsChecked.Add(onPlayerStatsChangedEvent.Announce);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerPlayerStats>(entity, out var worker)) return;
        worker.OnStatsChecked.Remove(onPlayerStatsChangedEvent.Announce);
        RemoveToWorkers(entity.EntityId);
    }

    public void SetStats(int entityId, IReadOnlyDictionary<string, int> stats)
    {
        foreach (var (key, value) in stats) SetStatsValue(entityId, key, value);
    }

    public void SetStatsValue(int entityId, string key, int value)
    {
        if (FindWorkerWithId<WorkerPlayerStats>(entityId) is { } worker) worker.Stats[key] = value;
    }
}

/// <summary>Notices who is dead. On the server, also takes the phones' reports and notices lost connections.</summary>
public sealed class MasterWorkerLinksPlayerStats : MasterWorkerLink<MasterWorkerPlayerStats>
{
    /// <summary>The values that a phone may report about itself.</summary>
    static readonly string[] reported = ["Wifi", "BatteryLevel", "BatteryStatus"];

    public void Report(Player player, CustomDynamicDataHandler data)
    {
        foreach (var entry in data.data)
            if (reported.Contains(entry.key)) Worker.SetStatsValue(player.EntityId, entry.key, entry.value.intValue);
    }

    public void PlayerUpdatedCallback(PlayerUpdatedEvent told)
    {
        if (Worker.IsServer && told.Player.PeerId >= 0) Worker.SetStatsValue(told.Player.EntityId, "DC", 0);
    }

    public void PlayerDisconnectedCallback(NetworkConnectionDisconnected told)
    {
        if (Worker.IsServer) MarkDisconnected(told.DisconnectedPeer).Detach(this);
    }

    async Task MarkDisconnected(int peer)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayerWithNetPeer(peer))).Player is { } player)
            Worker.SetStatsValue(player.EntityId, "DC", 1);
    }

    public void OnPlayerDeadCallback(PlayerDeadEvent told) => Worker.SetStatsValue(told.EntityID, "Alive", 0);
}

/// <summary>Reports this phone's state to the match server.</summary>
public sealed class MasterWorkerLinksPlayerStatsNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void OnPlayerStatsChangedCallback(PlayerStatsChangedEvent told)
    {
        if (Worker.IsServer) return;
        Worker.LinesHandler.SendToGlobal(new MessageSendCommand
        {
            Name = CommandNames.PlayerStats,
            DataHandler = new([new("EntityId", told.Entity.EntityId), .. told.Stats.Select(static stat => new CustomDynamicData(stat.Key, stat.Value))]),
        });
    }
}
