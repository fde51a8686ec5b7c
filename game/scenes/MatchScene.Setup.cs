namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerUserManagement users = new();
    readonly MasterWorkerSetupController setup = new() { infos = [.. SetupScene.Ids.Select(Info)] };

    IEnumerable<MasterWorkerAsync> Setups => [.. setup.infos.Select(static info => info.sceneLoader), setup];

    static SetupSceneInfo Info(string id) => new(id, new() { sceneName = SetupScene.NameOf(id), dontLoadOnActive = true });
}
