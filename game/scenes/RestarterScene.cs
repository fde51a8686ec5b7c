namespace Tarnwick.Scenes;

/// <summary>Takes the program back to its start, when who plays here is no longer who he was.</summary>
public static class RestarterScene
{
    public const string Name = "Restarter";

    public static IEnumerable<SceneObject> Compose() =>
        WorkerScene.Of([new MasterWorkerStaticsInitiator(), new MasterWorkerDestroyer { closeBackend = VellApi.UnInitialize }]);
}
