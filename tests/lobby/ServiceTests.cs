using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Scenes;
using Tarnwick.Tests.Backend;
using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Lobby;

/// <summary>The workers behind the lobby's screens.</summary>
public sealed class ServiceTests : IDisposable
{
    readonly BackendClient client = new();
    readonly Phone phone;

    sealed class Phone : Device
    {
        public List<string> Opened { get; } = [];
        public bool HasNetwork { get; set; } = true;
        public bool HasBrowser { get; set; } = true;
        public override bool IsOnline => HasNetwork;

        protected override bool Open(Uri link)
        {
            if (HasBrowser) Opened.Add($"{link}");
            return HasBrowser;
        }
    }

    public ServiceTests()
    {
        Phone made = null!;
        client.Process.Do(() =>
        {
            client.Process.Use<Device>(made = new());
            client.Process.Use(Controls.Theme);
            client.Process.Scenes.Kept.Add(StarterScene.Lasting());
        });
        phone = made;
        client.Clock.Run(.1);
    }

    public void Dispose() => client.Dispose();

    T Ask<T>(IMasterJobArgs<T> job) where T : IMasterJobCallback => client.Clock.Ask(client.Process, job);

    void Start(MasterWorkerAsync worker)
    {
        client.Process.Do(() =>
        {
            foreach (var part in WorkerScene.Of([worker])) client.Process.Scenes.Kept.Add(part);
        });
        client.Clock.Run(.1);
    }

    [Fact]
    public void OnlyLinksToWebPagesOpen()
    {
        client.Reply = """
            {"error_code":0,"response":{"link_infos":[{"tag":"a","url":"https://example.org/a b"},{"tag":"a","url":"https://example.org/2"},
            {"tag":"b","url":"file:///etc/passwd"},{"tag":"c","url":"-x"},{"tag":"d","url":"/usr/bin/true"},{"tag":"e","url":"calculator:"}]}}
            """;
        client.Ask(VellApi.SyncLinks);
        Assert.Equal([true, false, false, false, false, false, false],
            new[] { "a", "A", "b", "c", "d", "e", "" }.Select(tag => Ask(new MasterJobOpenUrl(tag)).Success));
        Assert.Equal(["https://example.org/a b"], phone.Opened);
        Assert.Equal("/usr/bin/true", Ask(new MasterJobGetLinkAddress("d")).Url);
        Assert.Null(Ask(new MasterJobGetLinkAddress("none")).Url);
    }

    [Fact]
    public void WithoutABrowserTheAddressCanBeCopied()
    {
        phone.HasBrowser = false;
        client.Reply = """
            {"error_code":0,"response":{"link_infos":[{"tag":"a","url":"https://example.org/a"},{"tag":"b","url":"calculator:"},
            {"tag":"c","url":"tg://resolve?domain=a"}]}}
            """;
        client.Ask(VellApi.SyncLinks);
        var popups = new List<MasterJobAddPopupMaster>();
        client.Process.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobAddPopupMaster>();
            MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMaster popup) =>
            {
                popups.Add(popup);
                return new MasterJobAddPopupMasterCallback();
            });
        });
        Assert.True(Ask(new MasterJobOpenUrl("a")).Success);
        Assert.False(Ask(new MasterJobOpenUrl("b")).Success);
        Assert.Equal("NoBrowser", Assert.Single(popups).PopupName);
        client.Process.Do(() =>
        {
            popups[0].ButtonEvents[0]!();
            Assert.Equal("https://example.org/a", client.Process.The<Clipboard>().Text);
        });
        Assert.True(Ask(new MasterJobOpenUrl("c")).Success);
        Assert.Equal("NoProgram", popups[1].PopupName);
    }

    [Fact]
    public void ALostNetworkIsReportedOnce()
    {
        var lost = 0;
        client.Process.Do(() => MasterBroadcast.SubscripBroadcast(this, (InternetIsNotReachableEvent _) => { lost++; }));
        Start(new MasterWorkerInternetController());
        client.Clock.Run(12);
        phone.HasNetwork = false;
        client.Clock.Run(2);
        Assert.Equal(0, lost);
        client.Clock.Run(20);
        Assert.Equal(1, lost);
    }

    [Fact]
    public void AnErrorIsShownAsItsSceneDefines()
    {
        client.Process.Scenes.Define("Match", static () => []);
        client.Process.Do(() => client.Process.Scenes.Load("Match").Detach("test"));
        client.Clock.Run(.1);
        var popups = new List<string>();
        client.Process.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobAddPopupMaster>();
            MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMaster popup) =>
            {
                popups.Add(popup.PopupName);
                return new MasterJobAddPopupMasterCallback();
            });
        });
        foreach (var error in new[] { EnumError.CantUseActionTwiceInOneTurn, EnumError.CantRemoveAction, EnumError.Unknown })
        {
            client.Clock.Ask(client.Process, new MasterJobError(error));
            client.Clock.Run(1);
        }
        Assert.Equal(["CantUseActionTwiceInOneTurn"], popups);
        Assert.Contains("CantRemoveAction", client.Form);
        Assert.Contains("Could not find errorHud: Unknown", $"{client.Log}");
    }

    [Fact]
    public void AViewOfAnotherSceneIsOpenAfterTheSceneHasLoaded()
    {
        var opened = new List<string>();
        MasterWorkerCustomizationReferencePoint point = null!;
        client.Process.Do(() => point = new());
        point.onEmojiCustomByReferenceOpenEvent.Add(() => opened.Add("emojis"));
        point.onGiftCodeByReferenceOpenEvent.Add(() => opened.Add("gift"));
        Start(point);
        ReferenceTag Go(ReferenceTag tag)
        {
            client.Clock.Ask(client.Process, new MasterJobGoToReference(tag));
            return Ask(new MasterJobGetLastReference(Remove: false)).Tag;
        }

        // This scene doesn't exist: the lobby must not try to open its view later.
        Assert.Equal(ReferenceTag.None, Go(ReferenceTag.GiftCode));
        client.Process.Scenes.Define("Custom", static () => []);
        Assert.Equal(ReferenceTag.EmojiCustom, Go(ReferenceTag.EmojiCustom));
        Assert.Equal(ReferenceTag.EmojiCustom, Go(ReferenceTag.None));
        for (var visit = 0; visit < 2; visit++)
        {
            client.Process.Do(point.Init);
            client.Clock.Run(1);
        }
        Assert.Equal(["emojis"], opened);
    }

    [Fact]
    public void ViewsOpenByNameAndFeaturesByTheirFlag()
    {
        View view = null!;
        Panel[] panels = [];
        Button[] buttons = [];
        client.Process.Do(() =>
        {
            (view, panels, buttons) = (new("Main"), [new(), new(), new(), new(), new(), new()], [new("a"), new("b"), new("c")]);
            client.Process.Scenes.Kept.Add(new Canvas { Children = [view, .. panels, .. buttons] });
        });
        Start(new MasterWorkerUiController { groupInfos = [new("GiftCode", new UiViewInfo("Main", view))] });
        bool Open(string tag, bool instant) => client.Ask(() => UiControllerApi.OpenUIController("GiftCode", tag, instant));
        bool Close(bool instant) => client.Ask(() => UiControllerApi.CloseUIController("GiftCode", "Main", instant));
        Assert.Equal((false, false, true, ViewState.Visible, false), (Close(true), Open("main", true), Open("Main", true), view.State, Open("Main", false)));
        Assert.Equal((true, ViewState.Hiding, false), (Close(false), view.State, Close(false)));

        client.Reply = """
            {"error_code":0,"response":{"features_status":[{"feature":"A","status":"0","content":[]},{"feature":"b","status":"0","content":[]},
            {"feature":"C","status":"2","content":[]},{"feature":"C","status":"7","content":[]}]}}
            """;
        Start(new MasterWorkerFeatureFlagsHud
        {
            _flags = [.. new[] { "A", "B", "C" }.Select((name, i) => new FeatureFlag(name, panels[2 * i], buttons[i], panels[(2 * i) + 1]))],
        });
        client.Clock.Run(1);
        Assert.Equal([true, false, false, false, true, true], panels.Select(static panel => panel.Active));
        Assert.Equal((true, false), (buttons[0].Interactable, buttons[2].Interactable));
    }

    [Fact]
    public void LoadingASceneIsCoveredOnRequest()
    {
        client.Process.Scenes.Define("Custom", static () => []);
        var view = client.Process.Scenes.All<MasterWorkerLoadingScreen>().Single().view;
        foreach (var covers in new[] { false, true })
        {
            MasterWorkerCustomizationMenu menu = null!;
            var opened = 0;
            client.Process.Do(() => menu = new()
            {
                sceneAdditiveLoader = new() { sceneName = "Custom", dontLoadOnActive = true, loadingScreen = covers },
            });
            menu.onGotoCustomization.Add(() => opened++);
            Start(menu);
            client.Process.Do(menu.GotoCustomization);
            client.Process.Do(menu.GotoCustomization);
            client.Clock.Run(1.5);
            Assert.Equal((1, covers), (opened, view.IsVisible));
            client.Clock.Run(1);
            Assert.True(view.IsHidden);
        }
    }

    [Fact]
    public void AnalyticsEventsAreSentOnlyIfThereIsAService()
    {
        client.Process.Do(() =>
        {
            EventTracerExtensions.AddEvent("lost");
            DataBaseManager.Setup(DataBaseManager.Urls with { AnalyticsUrl = client.Server.Root });
            EventTracerExtensions.AddEvent("Tab Changed", "Tab Index", 2);
        });
        client.Clock.Run(2);
        client.Process.Run(client.Process.Ended.Raise);
        SpinWait.SpinUntil(() => client.Server.Requests.Count == 3, 10_000);
        Assert.Equal(["Tab Changed", "OpenApp", "CloseApp"],
            client.Server.Requests.Select(static request => $"{((JsonObject)VellSimpleJson.DeserializeObject(request.Body)!)["name"]}"));
        Assert.Contains("\"data\":{\"Tab Index\":2}", client.Server.Requests[0].Body);
    }

    [Fact]
    public void NewsAreShownUntilThePlayerHasAnswered()
    {
        var popups = new List<MasterJobAddPopupMaster>();
        var guided = "";
        client.Process.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobAddPopupMaster>();
            MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMaster popup) =>
            {
                popups.Add(popup);
                return new MasterJobAddPopupMasterCallback();
            });
            MasterJobManager.SubscriptJob(this, (MasterJobGoGoGuider job) => { guided = job.Guider; });
        });
        string News(int id, string status, int behaviour, string data, string type) => $$"""
            {"id":"{{id}}","status":"{{status}}","image_url":"","behavior_type":{{behaviour}},"behavior_data":"{{data}}","type":"{{type}}"}
            """;
        client.Reply = $$$"""
            {"error_code":0,"response":{"news":[{{{News(1, "New", 0, "https://example.org/", "Necessary")}}},{{{News(2, "Seen", 0, "", "Necessary")}}},
            {{{News(3, "Seen", 1, "Gems", "Force")}}},{{{News(4, "New", 0, "", "UnNecessary")}}},{{{News(5, "New", 0, "file:///etc/passwd", "Necessary")}}}]}}
            """;
        Start(new MasterWorkerNewsHud());
        Assert.Equal(3, popups.Count);
        client.Process.Do(() =>
        {
            foreach (var popup in popups) popup.ButtonEvents[0]!();
            popups[0].ButtonEvents[1]!();
        });
        client.Clock.Run(1);
        Assert.Equal(["https://example.org/"], phone.Opened);
        Assert.Equal("Gems", guided);
        Assert.Equal(["1 Open", "1 Reject", "3 Open", "5 Open"], client.Server.Requests
            .Where(static request => request.Path.Contains("SeenNews"))
            .Select(static request => $"{Field(request.Body, "news_id")} {Field(request.Body, "interact")}").Order());

        static string Field(string form, string name) =>
            Array.Find(form.Split('&'), field => field.StartsWith($"{name}=", StringComparison.Ordinal))![(name.Length + 1)..];
    }

    /// <summary>One Escape is enough for a sheet that was opened by mistake.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("نگار", true)]
    public void ASheetWithOneFieldTakesKeysAtOnce(string typed, bool stays)
    {
        var stage = new Stage();
        var sheet = stage.Show(static () => new RenameSheet());
        stage.Run(sheet.Show);
        stage.Clock.Run(1);
        stage.Run(() =>
        {
            stage.Input.Type(typed);
            stage.Input.KeyDown(Key.Escape);
        });
        stage.Clock.Run(1);
        Assert.Equal((typed, stays), (sheet.Below<TextInput>(alsoInactive: true).Single().Text, sheet.IsVisible));
    }

    [Fact]
    public void AWheelStopsAtThePrize()
    {
        var stage = new Stage();
        var wheel = stage.Show(static () => new Wheel());
        stage.Run(() =>
        {
            wheel.Setup([.. Enumerable.Range(1, 7).Select(static prize => new RouletteRewardInfoData(prize, "Currency", "Currency", "", prize))]);
            wheel.Spin(2, .5);
        });
        stage.Clock.Run(1);
        var disc = wheel.Children[0];
        var slot = disc.Children.Single(static slot => slot.Children is [Column { Children: [_, Label { Text: "3" }] }]);
        Assert.Equal(1, Math.Abs((disc.Rotation * slot.Rotation).W), .001);
    }
}
