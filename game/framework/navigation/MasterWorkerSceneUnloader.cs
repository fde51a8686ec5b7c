namespace Tarnwick.Framework;

/// <summary>Unloads a scene on request.</summary>
public sealed class MasterWorkerSceneUnloader : MasterWorkerAsync
{
    public required string sceneName { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void UnloadAsyncScene() => Unload().Detach(this);

    async Task Unload()
    {
        // The caller may belong to this scene and must finish its frame.
        await Wait.EndOfFrame();
        if (Process.Scenes.Loaded.FirstOrDefault(scene => scene.Name == sceneName) is { } scene) Process.Scenes.Unload(scene);
        else Process.Log.Warning("Unload Scene", $"{sceneName} is not there.");
    }
}
