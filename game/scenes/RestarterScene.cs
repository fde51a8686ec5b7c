namespace Tarnwick.Scenes;

/// <summary>Restarts the program after the player's account has changed.</summary>
public static class RestarterScene
{
    public const string Name = "Restarter";

    public static IEnumerable<SceneObject> Compose() =>
        WorkerScene.Of([new MasterWorkerStaticsInitiator(), new MasterWorkerDestroyer { closeBackend = VellApi.UnInitialize }]);
}
