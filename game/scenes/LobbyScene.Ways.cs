using Tarnwick.Lobby;

namespace Tarnwick.Scenes;

// The ways from the menu to the other screens, and what leads the player along them.
public sealed partial class LobbyScene
{
    /// <summary>The small ways on each of the menu's pages.</summary>
    readonly List<Way> fromBazaar = [], fromHome = [], fromMe = [];

    /// <summary>The screens that others can open by name.</summary>
    readonly List<UIViewGroupInfo> views = [];

    /// <summary>Puts a screen over the menu, behind a way from one of its pages.</summary>
    /// <param name="show">Fills it and shows it.</param>
    void Open(View window, Action show, List<Way> from, string text, string icon)
    {
        var way = new Way(window.Name, text, icon, LobbyLooks.Way);
        way.Pressed = () =>
        {
            // Whatever the narrator still has to say is about the menu.
            MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true)).Detach(way.Name);
            show();
        };
        from.Add(way);
        Open(window, way.Follow);
    }

    /// <summary>Puts a screen over the menu that only opens by its name.</summary>
    void Open(View window, Action show)
    {
        windows.Add(window);
        views.Add(new(window.Name, new UiViewInfo("Main", window, show)));
    }

    /// <summary>What waits behind a way is told at the foot of the menu too.</summary>
    void TellFromMe(Way way, int count)
    {
        way.Waiting = count;
        bar.Ways[Me].Waiting = fromMe.Sum(static one => one.Waiting);
    }

    static IEnumerable<GuiderInfo> Places(int page, IEnumerable<Way> ways) => ways.Select(way => new GuiderInfo(way.Name, page, way));

    /// <summary>Whoever comes to a page for the first time is told what it is good for.</summary>
    void BindTutorials(MasterWorkerMenuHud menu)
    {
        var tutorials = new MasterWorkerTutorialPoint();
        huds.Add(tutorials);
        menu.onMenuTabChangedEvent.Add(changed =>
        {
            if (changed.Tab == Me) tutorials.HaveTutorial($"{EnumSimpleTutorial.Profile}");
        });
    }

    /// <summary>The wardrobe is a scene of its own: until that is defined, there is no way there.</summary>
    static bool HasWardrobe => GameProcess.Current.Scenes.IsDefined(LastingServices.Wardrobe);

    void BindWardrobe()
    {
        if (!HasWardrobe) return;
        var loader = new MasterWorkerSceneAdditiveLoader { sceneName = LastingServices.Wardrobe, dontLoadOnActive = true };
        var wardrobe = new MasterWorkerCustomizationMenu { sceneAdditiveLoader = loader };
        huds.AddRange([loader, wardrobe]);
        fromMe.Add(new("Wardrobe", "رخت‌کن", "icons/hanger", LobbyLooks.Way) { Pressed = wardrobe.GotoCustomization });
    }

    /// <summary>Whoever touches himself is led straight to his clothes.</summary>
    void BindFigures(HomePage home, MePage me)
    {
        if (!HasWardrobe) return;
        var clothes = new MasterWorkerLobbyReferencePoint();
        huds.Add(clothes);
        home.Counter.Touched = me.Face.Touched = clothes.OnOpenOutfitEditCustom;
    }

    /// <summary>All ways must be known by now.</summary>
    IEnumerable<MasterWorkerAsync> Guides()
    {
        yield return new MasterWorkerUiController { groupInfos = [.. views] };
        if (IsSignedIn) yield return new MasterWorkerFeatureFlagsHud { _flags = [.. fromBazaar.Concat(fromHome).Concat(fromMe).Select(static way => way.Flag(isOpen: way.Name != "Referral"))] };
        yield return Hints();
    }

    /// <summary>Badges lead from the foot of the menu to whichever of its ways has something new.</summary>
    MasterWorkerHintHud Hints()
    {
        Hint[] pages = [.. bar.Ways.Zip([fromBazaar, fromHome, fromMe], static (page, ways) => page.Leading([.. ways.Select(static way => way.Leading(Behind(way)))]))];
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
