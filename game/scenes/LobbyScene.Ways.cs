using Tarnwick.Lobby;

namespace Tarnwick.Scenes;

// Buttons that lead from the menu to other screens, with their badges and hints.
public sealed partial class LobbyScene
{
    /// <summary>Buttons on each page of the menu.</summary>
    readonly List<MenuButton> fromBazaar = [], fromHome = [], fromMe = [];

    /// <summary>Screens that can be opened by name.</summary>
    readonly List<UIViewGroupInfo> views = [];

    /// <summary>Adds a screen above the menu, with a button on one of its pages.</summary>
    /// <param name="show">Fills the screen and shows it.</param>
    void Open(View window, Action show, List<MenuButton> from, string text, string icon) => Open(window, Lead(window.Name, show, from, text, icon).Follow);

    static MenuButton Lead(string name, Action show, List<MenuButton> from, string text, string icon)
    {
        var way = new MenuButton(name, text, icon, LobbyLooks.Way);
        way.Pressed = () =>
        {
            // Drops hints about the menu that are still waiting.
            MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true)).Detach(way.Name);
            show();
        };
        from.Add(way);
        return way;
    }

    /// <summary>Adds a screen above the menu that can be opened by name.</summary>
    /// <param name="show">Fills the screen and shows it; null if showing it is enough.</param>
    void Open(View window, Action? show = null)
    {
        windows.Add(window);
        views.Add(new(window.Name, new UiViewInfo("Main", window, show)));
    }

    /// <summary>The menu's tab shows the number too.</summary>
    void TellFromMe(MenuButton way, int count)
    {
        way.Waiting = count;
        bar.Ways[Me].Waiting = fromMe.Sum(static one => one.Waiting);
    }

    static IEnumerable<GuiderInfo> Places(int page, IEnumerable<MenuButton> ways) => ways.Select(way => new GuiderInfo(way.Name, page, way));

    /// <summary>Explains a page on the player's first visit.</summary>
    void BindTutorials(MasterWorkerMenuHud menu)
    {
        var tutorials = new MasterWorkerTutorialPoint();
        huds.Add(tutorials);
        menu.onMenuTabChangedEvent.Add(changed =>
        {
            if (changed.Tab == Me) tutorials.HaveTutorial($"{EnumSimpleTutorial.Profile}");
        });
    }

    /// <summary>The wardrobe is a scene of its own, and not every process has it.</summary>
    static bool HasWardrobe => GameProcess.Current.Scenes.IsDefined(LastingServices.Wardrobe);

    void BindWardrobe()
    {
        if (!HasWardrobe) return;
        var loader = new MasterWorkerSceneAdditiveLoader { sceneName = LastingServices.Wardrobe, dontLoadOnActive = true };
        var wardrobe = new MasterWorkerCustomizationMenu { sceneAdditiveLoader = loader };
        huds.AddRange([loader, wardrobe]);
        fromMe.Add(new("Wardrobe", "رخت‌کن", "icons/hanger", LobbyLooks.Way) { Pressed = wardrobe.GotoCustomization });
    }

    /// <summary>Touching his own figure leads the player to the wardrobe.</summary>
    void BindFigures(HomePage home, MePage me)
    {
        if (!HasWardrobe) return;
        var clothes = new MasterWorkerLobbyReferencePoint();
        huds.Add(clothes);
        home.Counter.Touched = me.Face.Touched = clothes.OnOpenOutfitEditCustom;
    }

    /// <summary>Call it when all buttons exist.</summary>
    IEnumerable<MasterWorkerAsync> Guides()
    {
        yield return new MasterWorkerUiController { groupInfos = [.. views] };
        if (IsSignedIn) yield return new MasterWorkerFeatureFlagsHud
        {
            _flags = [.. fromBazaar.Concat(fromHome).Concat(fromMe).Append(help.Links.Tournament)
                .Select(static way => way.Flag(isOpen: way.Name is not ("Referral" or "Tournament")))],
        };
        yield return Hints();
    }

    /// <summary>Shows badges on the menu's tabs for whatever is new on their pages.</summary>
    MasterWorkerHintHud Hints()
    {
        Hint[] pages = [.. bar.Ways.Zip([fromBazaar, fromHome, fromMe],
            static (page, ways) => page.HintNode([.. ways.Select(static way => way.HintNode(HintsBehind(way)))]))];
        return new()
        {
            sceneName = IsSignedIn ? Name : "", hints = pages,
            hintsHud =
            [
                .. pages.SelectMany(static page => page.hints, static (page, way) => new HintHud(way.tag, $"{page.tag}/{way.tag}")),
                new(SocialNews, $"Home/Social/{SocialNews}"),
            ],
            Links = friends is null ? [] : [new MasterWorkerLinkHintHudSocial(friends, SocialNews)],
        };
    }
}
