namespace Tarnwick.Scenes;

// The menu with its pages.
public sealed partial class LobbyScene
{
    const int Bazaar = 0, Home = 1, Me = 2;

    internal static readonly MedalGroup[] Medals =
    [
        Medal(1, "تازه‌وارد", "newcomer"), Medal(2, "مشتری", "customer"), Medal(3, "پاتوق‌نشین", "regular"),
        Medal(4, "تیزبین", "detective"), Medal(5, "رند", "rogue"), Medal(6, "پیر قهوه‌خانه", "elder"),
    ];

    internal static string? PictureOfMedal(int medal, int level) =>
        Array.Find(Medals, group => group.medalId == medal)?.levels.ElementAtOrDefault(level);

    readonly PlayerHead head = new();
    readonly MenuBar bar = new(
        new("Bazaar", "بازارچه", "icons/store", Buttons.Tab), new("Home", "قهوه‌خانه", "icons/house", Buttons.Tab), new("Me", "من", "icons/mask", Buttons.Tab));
    readonly ScrollView strip = new("Menu") { Vertical = false, Horizontal = true, LeftToRight = true, Grow = 1, MarkColour = default };
    HomePage? home;

    /// <summary>A string of lights, shown to players who were given the feature "EnvironmentOverlay".</summary>
    readonly Image lights = new("room/lights") { Anchor = Anchor.TopCentre, Offset = new(0, 150), Active = false };

    void BindMenu()
    {
        var badges = new MedalsWindow(Medals);
        var medals = new MasterWorkerMedalsHud(Medals, badges);
        Open(badges, medals.ShowView, meButtons, "نشان‌ها", "icons/medal");
        BindAchievements();
        BindSocial();
        BindTraining();
        BindWardrobe();
        BindSettings();
        BindRunningMatches();
        BindRecords();
        if (IsSignedIn) BindDecks();
        BindFairness();
        BindRewards();
        var bazaar = BindStore(out var store);
        home = new(queue.seat, homeButtons);
        var me = new MePage(meButtons);
        BindFigures(home, me);
        BindGroup(me.Group);
        Widget[] pages = [bazaar, home, me];
        strip.Add(new Row { LeftToRight = true, Across = Across.Stretch, Children = pages });

        var menu = new MasterWorkerMenuHud(strip, pages, bar)
        {
            guiders = [new("Gems", Bazaar, bazaar.Gems), new("Boosters", Bazaar, bazaar.Boosters), new("Outfits", Bazaar, bazaar.Outfits),
                .. GuidersOf(Bazaar, bazaarButtons), .. GuidersOf(Home, homeButtons), .. GuidersOf(Me, meButtons)],
            backgroundSound = new(EnumSoundSourceType.Background, new("Lobby"), loop: true),
        };
        var input = new MasterWorkerMenuInput { Area = strip };
        input.onSwipeLeftEvent.Add(() => menu.Flick(1));
        input.onSwipeRightEvent.Add(() => menu.Flick(-1));
        head.Gold.Pressed = head.Gems.Pressed = () => menu.GotoTab(Bazaar);
        head.Me.Pressed = () => menu.GotoTab(Me);

        var belongings = Belongings(menu, store);
        if (IsSignedIn) BindTutorials(menu);
        huds.InsertRange(0, [new MasterWorkerPlayerData(), medals, .. Profiles(menu, home, me), .. belongings, menu, input]);
    }

    /// <summary>The huds for what the player owns: coins, items, and features that he was given.</summary>
    MasterWorkerAsync[] Belongings(MasterWorkerMenuHud menu, MasterWorkerStore store)
    {
        var currencies = new MasterWorkerCurrencyHud
        {
            textGold = [On(head.Gold)], textGem = [On(head.Gems)],
            textEnergy = [tickets => wheel.Tickets = int.Parse(tickets, System.Globalization.CultureInfo.InvariantCulture)],
        };
        var inventory = new MasterWorkerUserInventory();
        inventory.currencyChangedEvents.Add(currencies.BalancesChanged);
        var features = new MasterWorkerFeatures { seats = seats, overlays = new Dictionary<string, Widget> { ["EnvironmentOverlay"] = lights } };
        inventory.itemsChangedEvents.Add(features.ItemsChanged);
        inventory.itemsChangedEvents.Add(store.ItemsChanged);
        menu.onMenuTabChangedEvent.Add(changed =>
        {
            if (changed.Tab != Bazaar) return;
            store.ShowPage();
            currencies.SyncCurrencies().Detach(currencies);
        });
        return [features, inventory, currencies];
    }

    /// <summary>The huds for the player's own page, and for the one about another player.</summary>
    MasterWorkerAsync[] Profiles(MasterWorkerMenuHud menu, HomePage home, MePage me)
    {
        var (behaviour, otherPlayer) = (new BehaviourView(), new UiContentProfileHistory { LeadsToGroups = true });
        var profile = new MasterWorkerPlayerProfileHud(head, home, me, behaviour);
        BindRenames(profile, me.buttonRename);
        var statistics = new MasterWorkerStatistics();
        statistics.onScoreUpdatedEvent.Add(told =>
        {
            // The score is also 0 if it couldn't be loaded. Then the one from the profile stays.
            if (told.TotalScore > 0) me.Score.Text = $"{told.TotalScore}";
        });
        menu.onMenuTabChangedEvent.Add(changed =>
        {
            if (changed.Tab != Me) return;
            statistics.GetTotalScore();
            // The last match may have been booked after the lobby was opened.
            MasterJobManager.DoJob(new MasterJobSyncProfile()).Detach(profile);
        });
        windows.AddRange([behaviour, otherPlayer]);
        return [profile, statistics, new MasterWorkerProfileHistoryHud(otherPlayer)];
    }

    void BindTraining()
    {
        var window = new TrainingWindow();
        var training = new MasterWorkerTraining(window);
        huds.AddRange([training, new MasterWorkerMainMenuThemeHud(window.Tables)]);
        Open(window, training.ShowTraining, homeButtons, "آموزش", "icons/question");
    }

    void BindSettings()
    {
        var window = new SettingsWindow();
        var settings = new MasterWorkerSettingsHud(window);
        huds.Add(settings);
        Open(window, settings.ShowSettings, meButtons, "تنظیمات", "icons/settings");
    }

    /// <summary>Opened by the load balancer for those who may watch, not by a button.</summary>
    void BindRunningMatches()
    {
        var window = new InProgressMatchesWindow();
        var link = new MasterWorkerLinkInProgressMatchesHud();
        windows.Add(window);
        huds.Add(new MasterWorkerInProgressMatchesHud(window) { Links = [link] });
        runningMatches.onAgentAddedEvent.Add(link.AgentAddedCallback);
        runningMatches.onMatchesRefreshedEvent.Add(link.RefreshMatchesCallback);
        runningMatches.onJoinMatchFailed.Add(link.JoinInProgressMatchFailedCallback);
        origin.disconnectEvent.Add(link.NetworkConnectionDisconnectedCallback);
    }

    /// <summary>Hidden until the amount is known.</summary>
    static Action<string> On(Button coins) => text => (coins.Text, coins.Active) = (text, true);

    static MedalGroup Medal(int id, string name, string picture) => new(id, name, [$"medals/{picture}-1", $"medals/{picture}-2", $"medals/{picture}-3"]);

    IEnumerable<SceneObject> Menu() =>
    [
        new Canvas("Room") { Order = -1, Children = [new Room { IsNight = true }, lights] },
        new Canvas("Menu")
        {
            KeepSafe = true, Components = [new PlaysAgain(home!.Play, playAgain)],
            Children = [new Column { Anchor = Anchor.Fill, Children = [head, strip, bar] }],
        },
    ];
}
