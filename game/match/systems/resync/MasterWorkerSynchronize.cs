namespace Tarnwick.Match.Systems;

/// <summary>Brings a joining phone up to date by having each system send its own news, in the order of the scene.</summary>
public sealed class MasterWorkerSynchronize : MasterWorkerNetworkAsync
{
    /// <summary>The order matters: later news may need or clear earlier ones.</summary>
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
        // Each runs on its own, so that one that waits or fails doesn't hold up the others.
        foreach (var system in news) system.BringUpToDate(player).Detach($"{system.GetType().Name} for {player.ConnectionId}");
    }
}
