namespace Tarnwick.Framework;

/// <summary>Readies what the systems of all scenes share. It comes first in each scene's list.</summary>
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

    /// <summary>
    /// The way from a match back to the lobby: forgets what the match registered, except for hard links, and the assets that
    /// nobody holds.
    /// </summary>
    public static void UnInit()
    {
        MasterJobManager.Clear(hard: false);
        MasterBroadcast.Clear(hard: false);
        GameProcess.Current.The<Resources>().UnloadUnused();
    }
}
