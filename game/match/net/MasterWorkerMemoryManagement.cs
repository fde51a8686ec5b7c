namespace Tarnwick.Match.Net;

/// <summary>Clears the memory now, while nobody minds a moment's pause.</summary>
public readonly record struct MasterJobGCRun : IMasterJobArgs;

public sealed class MasterWorkerMemoryManagement : MasterWorkerAsync
{
    int closed;

    /// <summary>After how many closed servers the memory is cleared.</summary>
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
        if (++closed < CollectPerServerClosed) return;
        closed = 0;
        CollectMemory();
    }

    public static void CollectMemory()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // What the finalisers let go of.
        GC.Collect();
    }
}

/// <summary>Counts the servers that a scene tells of as closed.</summary>
public sealed class MasterWorkerLinkMemoryManagement : MasterWorkerLink<MasterWorkerMemoryManagement>
{
    public void ServerClosedCallback(IMasterWorkerArgs closed) => Worker.DecreaseServerClosed();
}
