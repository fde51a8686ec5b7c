namespace Tarnwick.Framework;

/// <summary>Frees memory that only the previous scene needed, at a moment when a short pause doesn't matter.</summary>
public sealed class MasterWorkerRamAllocator : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        Process.The<Resources>().UnloadUnused();
        return Task.CompletedTask;
    }
}
