
namespace Tarnwick.Scenes;

/// <summary>Makes a process a player's phone: how it looks, and which scenes it knows.</summary>
public static class Phone
{
    public static void Begin(GameProcess process, string scene)
    {
        process.Use(Controls.Theme);
        process.Scenes.Define(GalleryScene.Name, GalleryScene.Compose);
        process.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        MatchScene.Define(process.Scenes);
        process.Run(() =>
        {
            process.Scenes.Kept.Add(new SceneObject("Blackboard")
            {
                Components = [new PublicData { dataHandler = new([new("IsServer", false), .. Player()]) }],
            });
            foreach (var lasting in Lasting()) process.Scenes.Kept.Add(lasting);
            process.The<Screen>().Backdrop = Palette.Indigo;
            process.Scenes.Load(scene).Detach("Phone");
        });
    }

    /// <summary>The systems that answer for the whole process, from one scene to the next.</summary>
    public static IEnumerable<SceneObject> Lasting() => WorkerScene.Of([new MasterWorkerStaticsInitiator(), new MasterWorkerPopupMaster()]);

    /// <summary>Who plays on this phone, until players can sign in.</summary>
    static CustomDynamicData[] Player() => [new("UniqId", GameProcess.Current.The<Device>().Id), new("DisplayName", "مهمان")];
}
