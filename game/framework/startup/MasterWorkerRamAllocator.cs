namespace Tarnwick.Framework;

/// <summary>Lets go of what only the scene before needed, while nobody minds a moment's pause.</summary>
public sealed class MasterWorkerRamAllocator : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        Process.The<Resources>().UnloadUnused();
        return Task.CompletedTask;
    }
}
