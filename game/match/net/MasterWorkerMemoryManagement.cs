namespace Tarnwick.Match.Net;

/// <summary>Clears the memory now, while nobody minds a moment's pause.</summary>
public readonly record struct MasterJobGCRun : IMasterJobArgs;

public sealed class MasterWorkerMemoryManagement : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGCRun _) =>
        {
            CollectMemory();
        });
        return Task.CompletedTask;
    }

    public static void CollectMemory()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // What the finalisers let go of.
        GC.Collect();
    }
}
