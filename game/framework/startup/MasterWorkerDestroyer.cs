namespace Tarnwick.Framework;

/// <summary>Restarts the process: destroys everything, then loads the scene "Starter". A step that fails is logged, and the others follow.</summary>
public sealed class MasterWorkerDestroyer : MasterWorkerAsync
{
    /// <summary>Ends the backend's client.</summary>
    public required Func<Task> closeBackend { get; init; }

    public override async Task ActiveMasterWorker()
    {
        await Step("Social client", () => MasterJobManager.DoJob(new MasterJobSocialDisconnect()));
        await Step("Asset bundles", () => MasterJobManager.DoJob(new MasterJobUnloadAllAssetBundles()));
        // Destroyed at once, because the next scene's blackboard would take over the old one's entries.
        foreach (var scene in Process.Scenes.Loaded.Append(Process.Scenes.Kept).Reverse().ToArray()) DestroyBelow(scene);
        MasterJobManager.Clear(hard: true);
        MasterBroadcast.Clear(hard: true);
        await Step("Backend client", closeBackend);
        await Process.Scenes.Load("Starter");
    }

    async Task Step(string what, Func<Task> step)
    {
        try { await step(); }
        catch (Exception e) { Process.Log.Error($"Restart: {what}", e); }
    }

    void DestroyBelow(SceneObject parent)
    {
        foreach (var child in parent.Children.Reverse().ToArray())
            if (!child.Below<MasterWorkerDestroyer>(alsoInactive: true).Contains(this)) child.DestroyNow();
            else if (child != Object) DestroyBelow(child);
    }
}
