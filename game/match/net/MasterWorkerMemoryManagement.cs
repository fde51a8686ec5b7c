namespace Tarnwick.Match.Net;

/// <summary>Frees memory now, when a short pause disturbs nobody.</summary>
public readonly record struct MasterJobGCRun : IMasterJobArgs;

public sealed class MasterWorkerMemoryManagement : MasterWorkerAsync
{
    int closedCount;

    /// <summary>Number of closed servers after which memory is freed.</summary>
    public int CollectPerServerClosed { get; init; } = 3;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGCRun _) =>
        {
            CollectMemory();
        });
        return Task.CompletedTask;
    }

    public void DecreaseServerClosed()
    {
        if (++closedCount < CollectPerServerClosed) return;
        closedCount = 0;
        CollectMemory();
    }

    public static void CollectMemory()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // Collects what the finalisers have released.
        GC.Collect();
    }
}

/// <summary>Counts the servers that a scene reports as closed.</summary>
public sealed class MasterWorkerLinkMemoryManagement : MasterWorkerLink<MasterWorkerMemoryManagement>
{
    public void ServerClosedCallback(IMasterWorkerArgs closed) => Worker.DecreaseServerClosed();
}
