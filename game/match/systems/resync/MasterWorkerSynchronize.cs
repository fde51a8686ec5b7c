namespace Tarnwick.Match.Systems;

/// <summary>Brings a joining phone up to date. It knows nothing itself: each system has its own news told, in the order of the scene.</summary>
public sealed class MasterWorkerSynchronize : MasterWorkerNetworkAsync
{
    /// <summary>What comes later may need, or clear, what came before.</summary>
    public required IReadOnlyList<MatchNews> news { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSynchronizePlayer job) =>
        {
            if (IsServer) Synchronize(job.Player).Detach(this);
        });
        return Task.CompletedTask;
    }

    async Task Synchronize(Player player)
    {
        await Wait.Seconds(1);
        // A system that has to wait lets the next begin, and one that fails harms no other.
        foreach (var system in news) system.BringUpToDate(player).Detach($"{system.GetType().Name} for {player.ConnectionId}");
    }
}
