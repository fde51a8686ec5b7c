using Tarnwick.Framework.Achievements;
using Store = Tarnwick.Framework.Stores.Store;

namespace Tarnwick.Devtools;

/// <summary>For authors of content and code to try things out. No scene of the game leads here.</summary>
public static class WorkshopScene
{
    public const string Name = "Workshop";

    public static IEnumerable<SceneObject> Compose()
    {
        var resources = GameProcess.Current.The<Resources>();
        resources.AddData<Store>("workshop/stores");
        resources.AddData<ItemObject>("workshop/items");
        resources.AddData<StatsDataBase>("workshop/stats");
        resources.AddData<BaseAchievementData>("workshop/achievements");
        var (yard, network, tour) = (new YardPage(), new NetworkPage(), new Tour());
        var narration = PopupWindows.Narration(PopupGroupName.RoleNarration, "ui/emblem", Palette.SaffronLight);
        var popups = new MasterWorkerPopupHud { groups = [.. PopupWindows.Usual(), narration] };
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
                new("Tests", "آزمون", "icons/check", TestPage.Compose(popups, tour.Begin))).Show(tour.View),
            PopupWindows.Show(popups.groups),
        ];
    }
}
