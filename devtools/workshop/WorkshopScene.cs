using Store = Tarnwick.Framework.Stores.Store;

namespace Tarnwick.Devtools;

/// <summary>Where whoever writes content or code tries things out: no scene of the game leads here.</summary>
public static class WorkshopScene
{
    public const string Name = "Workshop";

    public static IEnumerable<SceneObject> Compose()
    {
        var resources = GameProcess.Current.The<Resources>();
        resources.AddData<Store>("workshop/stores");
        resources.AddData<ItemObject>("workshop/items");
        resources.AddData<StatsDataBase>("workshop/stats");
        var (yard, network, popups) = (new YardPage(), new NetworkPage(), new MasterWorkerPopupHud { groups = PopupWindows.Usual() });
        var account = new MasterWorkerTestLobbyHud();
        return
        [
            .. WorkerScene.Of([new MasterWorkerStaticsInitiator(), popups, yard.Pairs, account]),
            .. yard.World, network.World,
            .. new GalleryFrame(yard.Room, night => yard.IsNight = night,
                new("Yard", "حیاط", "icons/house", yard.Compose()),
                new("Tailor", "خیاط", "icons/hanger", new TailorPage().Compose()),
                new("Requests", "درخواست", "icons/link", new RequestPage(account).Compose()),
                new("Network", "شبکه", "icons/wifi", network.Compose()),
                new("Tests", "آزمون", "icons/check", TestPage.Compose(popups))).Show(),
            PopupWindows.Show(popups.groups),
        ];
    }
}
