namespace Tarnwick.Framework;

/// <summary>Prepares what the systems of all scenes share. It must come first in each scene's list.</summary>
public sealed class MasterWorkerStaticsInitiator : MasterWorkerAsync
{
    public override Task PreActivation()
    {
        MasterJobManager.Init();
#if !DEBUG
        Process.Log.Written.Remove(ConsoleLog.Print);
#endif
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Used on the way from a match back to the lobby: removes the match's registrations, except permanent ones, and unused assets.</summary>
    public static void UnInit()
    {
        MasterJobManager.Clear(hard: false);
        MasterBroadcast.Clear(hard: false);
        GameProcess.Current.The<Resources>().UnloadUnused();
    }
}
