namespace Tarnwick.Lobby;

/// <summary>Opens a view in another scene. It survives the change of scenes, because the new one asks it for the view.</summary>
public sealed class MasterWorkerReferenceManager : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SceneLoadEvent> onSceneLoad = new();

    ReferenceTag lastReference;
    bool isLoading;

    public required ReferenceData[] _references { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGoToReference job) => GoTo(job.ReferenceTag));
        MasterJobManager.SubscriptJob(this, (MasterJobGetLastReference job) =>
        {
            var last = lastReference;
            if (job.Remove) lastReference = ReferenceTag.None;
            return new MasterJobGetLastReferenceCallback(last);
        });
        return Task.CompletedTask;
    }

    /// <summary>Whether there is a scene that can open the view.</summary>
    public bool Leads(ReferenceTag tag) => Array.Exists(_references, reference => reference.tag == tag && Process.Scenes.IsDefined(reference.referenceScene));

    async Task GoTo(ReferenceTag tag)
    {
        if (Array.Find(_references, reference => reference.tag == tag) is not { } found) return;
        lastReference = tag;
        // If the button is touched several times, one scene is loaded, and it opens the page that was asked for last.
        if (isLoading) return;
        if (Process.Scenes.Loaded.Any(scene => scene.Name == found.referenceScene))
        {
            Process.Scenes.Find<MasterWorkerCustomizationReferencePoint>()?.Init();
            return;
        }
        isLoading = true;
        try { await Process.Scenes.Load(found.referenceScene, found.sceneOpenType is SceneLoadMode.Additive); }
        catch (Exception e)
        {
            Process.Log.Error($"Going to {tag}", e);
            lastReference = ReferenceTag.None;
            return;
        }
        finally { isLoading = false; }
        if (onSceneLoad.IsBound) onSceneLoad.Raise(new(found.referenceScene, found.sceneOpenType));
    }
}
