namespace Tarnwick.Scenes;

// Buttons that lead from the menu to other screens, with their badges and hints.
public sealed partial class LobbyScene
{
    /// <summary>Buttons on each page of the menu.</summary>
    readonly List<MenuButton> bazaarButtons = [], homeButtons = [], meButtons = [];

    /// <summary>Screens that can be opened by name.</summary>
    readonly List<UIViewGroupInfo> views = [];

    /// <summary>Adds a screen above the menu, with a button on one of its pages.</summary>
    /// <param name="show">Fills the screen and shows it.</param>
    void Open(View window, Action show, List<MenuButton> page, string text, string icon) => Open(window, AddButton(window.Name, show, page, text, icon).Follow);

    static MenuButton AddButton(string name, Action show, List<MenuButton> page, string text, string icon)
    {
        var button = new MenuButton(name, text, icon, LobbyLooks.ScreenButton);
        button.Pressed = () =>
        {
            // Drops hints about the menu that are still waiting.
            MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true)).Detach(button.Name);
            show();
        };
        page.Add(button);
        return button;
    }

    /// <summary>Adds a screen above the menu that can be opened by name.</summary>
    /// <param name="show">Fills the screen and shows it; null if showing it is enough.</param>
    void Open(View window, Action? show = null)
    {
        windows.Add(window);
        views.Add(new(window.Name, new UiViewInfo("Main", window, show)));
    }

    /// <summary>The menu's tab shows the number too.</summary>
    void SetWaiting(MenuButton button, int count)
    {
        button.Waiting = count;
        bar.Tabs[Me].Waiting = meButtons.Sum(static one => one.Waiting);
    }

    static IEnumerable<GuiderInfo> GuidersOf(int page, IEnumerable<MenuButton> buttons) => buttons.Select(button => new GuiderInfo(button.Name, page, button));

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
        meButtons.Add(new("Wardrobe", "رخت‌کن", "icons/hanger", LobbyLooks.ScreenButton) { Pressed = wardrobe.GotoCustomization });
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
            _flags = [.. bazaarButtons.Concat(homeButtons).Concat(meButtons).Append(help.Links.Tournament)
                .Select(static button => button.Flag(isOpen: button.Name is not ("Referral" or "Tournament")))],
        };
        yield return Hints();
    }

    /// <summary>Shows badges on the menu's tabs for whatever is new on their pages.</summary>
    MasterWorkerHintHud Hints()
    {
        Hint[] pages = [.. bar.Tabs.Zip([bazaarButtons, homeButtons, meButtons],
            static (page, buttons) => page.HintNode([.. buttons.Select(static button => button.HintNode(HintsBehind(button)))]))];
        return new()
        {
            sceneName = IsSignedIn ? Name : "", hints = pages,
            hintsHud =
            [
                .. pages.SelectMany(static page => page.hints, static (page, hint) => new HintHud(hint.tag, $"{page.tag}/{hint.tag}")),
                new(SocialNews, $"Home/Social/{SocialNews}"),
            ],
            Links = friends is null ? [] : [new MasterWorkerLinkHintHudSocial(friends, SocialNews)],
        };
    }
}
