namespace Tarnwick.Scenes;

/// <summary>What answers behind the screens of all scenes, from the first to the last.</summary>
static class LastingServices
{
    public static IEnumerable<MasterWorkerAsync> All() =>
    [
        new MasterWorkerEventTraceManager(),
        new MasterWorkerAuthorizationManager(),
        new MasterWorkerTutorialManager(),
    ];
}
