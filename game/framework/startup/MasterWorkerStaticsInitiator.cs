namespace Tarnwick.Framework;

/// <summary>Readies what the systems of all scenes share. It comes first in each scene's list.</summary>
public sealed class MasterWorkerStaticsInitiator : MasterWorkerAsync
{
    public override Task PreActivation()
    {
        MasterJobManager.Init();
#if !DEBUG
        if (Process.Has<ConsoleLog>(out var console)) console.IsSilent = true;
#endif
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Forgets what the scene before registered, on the way from a match back to the lobby. Hard links stay.</summary>
    public static void UnInit()
    {
        MasterJobManager.Clear(hard: false);
        MasterBroadcast.Clear(hard: false);
    }
}
