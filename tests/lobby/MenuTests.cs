using System.Numerics;
using SkiaSharp;
using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Scenes;
using Tarnwick.Tests.Backend;

namespace Tarnwick.Tests.Lobby;

/// <summary>A phone that shows the lobby to a signed-in player.</summary>
public sealed class MenuTests : IDisposable
{
    static readonly Vector2 window = new(450, 1000);

    readonly BackendClient phone = new();

    public MenuTests()
    {
        phone.Process.Use(Controls.Theme);
        phone.Process.Do(() => phone.Process.The<Screen>().Resize(window));
        phone.Process.Do(() => phone.Process.Scenes.Kept.Add(StarterScene.Lasting()));
        phone.Clock.Run(1);
        phone.SignIn($""" "medals_score":[{Level(0, 0, 30)},{Level(2, 30, 60)}],"currency":{Balances},"inventory":[{Owned("i1", "Outfit")},{Owned("i2", "Weapon")}],"last_match_data":{NoMatch}, """);
        phone.Process.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        Open();
    }

    static string Level(int level, int from, int to) => $$"""{"medal":1,"medal_level":{{level}},"min_score":{{from}},"max_score":{{to}}}""";

    const string NoMatch = """{"match_id":"","ip":"","server_port":0,"player_port":0,"game_port":0,"voice_port":0}""";
    const string Balances = """{"gem":35,"gold":1250,"energy":7}""";

    static string Owned(string id, string catalogue) =>
        $$"""
        {"instance_id":"{{id}}","item_id":"x","catalog":"{{catalogue}}","class":"c","name":"n","has_expiration":1,
        "expire_at":"2024-03-02 10:00:00","now":"2024-03-01 09:00:00","custom_data":""}
        """;

    public void Dispose() => phone.Dispose();

    void Open()
    {
        phone.Process.Do(() => phone.Process.Scenes.Load(LobbyScene.Name).Detach("test"));
        phone.Clock.Run(1);
    }

    Input Input => phone.Process.The<Input>();
    int Page => phone.Ask(() =>
    {
        var strip = All<ScrollView>().First(static view => view.Name == "Menu");
        return Task.FromResult((int)MathF.Round(strip.ContentPosition.X / strip.Rect.Width));
    });
    IEnumerable<T> All<T>() where T : class => phone.Process.Scenes.All<T>();
    void Press(string button) => phone.Process.Do(() => All<Button>().First(it => it.Name == button).Press());
    T Ask<T>(IMasterJobArgs<T> job) where T : IMasterJobCallback => phone.Ask(() => MasterJobManager.DoJob(job));

    /// <summary>Moves a finger over a part of the window's width within some seconds, then lifts it.</summary>
    void Drag(float widths, double seconds)
    {
        var start = new Vector2(widths < 0 ? 430 : 20, 400);
        phone.Process.Do(() => Input.Press(start));
        for (var step = 1; step <= 10; step++)
        {
            phone.Clock.Run(seconds / 10);
            phone.Process.Do(() => Input.Move(start + new Vector2(widths * window.X * step / 10, 0)));
        }
        phone.Process.Do(() => Input.Release(start + new Vector2(widths * window.X, 0)));
        phone.Clock.Run(2);
    }

    /// <summary>Only the lamp flickers. Drawing each frame would cost a laptop's battery.</summary>
    [Theory]
    [InlineData(450, 1000, 1)]
    [InlineData(1280, 800, 2)]
    public void ALobbyInWhichNobodyDoesAnythingIsRarelyDrawn(int width, int height, int page)
    {
        var screen = phone.Process.The<Screen>();
        phone.Process.Do(() => screen.Resize(new(width, height)));
        phone.Process.Do(() => All<MasterWorkerMenuHud>().Single().GotoTab(page));
        phone.Clock.Run(20);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var drawn = 0;
        for (var end = phone.Clock.Time + 10; phone.Clock.Time < end; phone.Clock.Run(1.0 / 60))
            phone.Process.Do(() =>
            {
                if (!screen.NeedsDrawing) return;
                screen.Draw(surface.Canvas);
                drawn++;
            });
        Assert.InRange(drawn, 0, 100);
    }

    /// <summary>Pages count from the left. The menu opens on the middle one.</summary>
    [Theory]
    [InlineData(-.3f, .2, 2)]
    [InlineData(.3f, .2, 0)]
    [InlineData(-.3f, 1, 1)]
    [InlineData(-.7f, 1, 2)]
    [InlineData(-.7f, .2, 2)]
    [InlineData(.1f, .2, 1)]
    public void AFlickOrALongDragTurnsOnePage(float widths, double seconds, int page)
    {
        Assert.Equal(1, Page);
        Drag(widths, seconds);
        Assert.Equal(page, Page);
        phone.Process.Do(() => phone.Process.The<Screen>().Resize(new(1280, 800)));
        phone.Clock.Run(.1);
        Assert.Equal(page, Page);
    }

    [Fact]
    public void PagesOpenByButtonOrTagAndDragsEndAtTheLastPage()
    {
        Press("Me");
        phone.Clock.Run(1);
        Assert.Equal(2, Page);
        Drag(-.8f, .3);
        Assert.Equal(2, Page);
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobGoGoGuider("Nowhere")).Detach("test"));
        phone.Clock.Run(1);
        Assert.Equal(2, Page);
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobGoGoGuider("Gems")).Detach("test"));
        phone.Clock.Run(1);
        Assert.Equal(0, Page);
    }

    /// <summary>News, hints and others name a screen by its tag only.</summary>
    [Fact]
    public void AScreenOpensByItsTagUnlessTheBackendHasDisabledIt()
    {
        bool Sees(string window) => All<LobbyWindow>().Any(it => it.Name == window && it.IsVisible);
        void Guide(string name)
        {
            phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobGoGoGuider(name)).Detach("test"));
            phone.Clock.Run(1);
        }
        Guide("Settings");
        Assert.Equal((2, true), (Page, Sees("Settings")));
        Assert.True(phone.Ask(static () => UiControllerApi.CloseUIController("Settings", "Main", instant: true)));
        Assert.True(phone.Ask(static () => UiControllerApi.OpenUIController("Training", "Main", instant: false)));
        Assert.Contains(All<UiContentCharacter>(), static card => card.IsActive);

        phone.Reply = """{"error_code":0,"response":{"features_status":[{"feature":"Settings","status":"2","content":[]},{"feature":"Medals","status":"1","content":[]}]}}""";
        Open();
        var ways = All<MenuButton>().Select(static way => way.Name).ToArray();
        Assert.Contains("Training", ways);
        Assert.Contains("Settings", ways);
        Assert.DoesNotContain("Medals", ways);
        Guide("Settings");
        Assert.False(Sees("Settings"));
        Assert.False(phone.Ask(static () => UiControllerApi.OpenUIController("Medals", "Main", instant: false)));
    }

    [Fact]
    public void TheWardrobesButtonsAppearOnlyIfItExists()
    {
        Assert.DoesNotContain(All<Button>(), static button => button.Name is "Wardrobe" or "Figure" or "Face");
        phone.Process.Scenes.Define("Custom", static () => []);
        foreach (var (button, reference) in new[] { ("Wardrobe", ReferenceTag.None), ("Figure", ReferenceTag.OutfitEditCustom), ("Face", ReferenceTag.OutfitEditCustom) })
        {
            Open();
            Press(button);
            phone.Clock.Run(1);
            Assert.Equal([LobbyScene.Name, "Custom"], phone.Process.Scenes.Loaded.Select(static scene => scene.Name));
            Assert.Equal(reference, Ask(new MasterJobGetLastReference(Remove: true)).Tag);
        }
    }

    [Fact]
    public void TheMenuShowsProfileAndBalancesAndPassesThemToTheMatch()
    {
        var texts = All<Label>().Where(static label => label.IsActive).Select(static label => label.Text).ToArray();
        Assert.Empty(new[] { "مهسا", "1٬250", "35", "تازه‌وارد 3" }.Except(texts));
        phone.Process.Do(() =>
        {
            var board = PublicData.Instance.dataHandler;
            Assert.Equal((1, 2, 2), (board.Int(PublicDataKeys.MedalId), board.Int(PublicDataKeys.MedalLevel), board.Int(PublicDataKeys.DisplayNameColor)));
        });
        Assert.Equal(35, Ask(new MasterJobGetCurrency(CurrenciesData.CURRENCY_GEM)).Amount);
        Assert.True(Ask(new MasterJobUserHaveItemCount("x", 2)).Result);
        Assert.True(Ask(new MasterJobUserHaveItem("Weapon", "x")).Have);
        Assert.False(Ask(new MasterJobUserHaveItem("Emo", "x")).Have);
    }

    /// <summary>A level ends where the next begins. There is none below the first or above the last.</summary>
    [Theory]
    [InlineData(-1, "", -1)]
    [InlineData(29, "تازه‌وارد", 0)]
    [InlineData(30, "تازه‌وارد", 2)]
    [InlineData(60, "", -1)]
    public void EachScoreHasItsMedalAndLevel(int score, string name, int level)
    {
        var answer = Ask(new MasterJobGetMedalHudByScore(score));
        Assert.Equal((name, level, level >= 0), (answer.MedalName, answer.MedalLevel, answer.Icon is not null));
    }

    [Fact]
    public void ThePlayersOwnMedalIsMarkedInTheList()
    {
        Press("Medals");
        phone.Clock.Run(.5);
        var own = Assert.Single(All<UiContentMedal>(),
            static medal => medal.Below<Image>().Any(static image => image is { Picture: "icons/check", IsActive: true }));
        Assert.Equal(1, own.medalId);
        Assert.Contains("30", own.Below<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void AFailedCheckForALastMatchCanBeRepeated()
    {
        bool CanLook() => All<Button>().Any(static button => button is { Name: "Check again", IsActive: true });
        phone.Reply = "";
        phone.Process.Do(() => MasterJobManager.DoJob(new MasterJobRandomMatchCheckAccess()).Detach("test"));
        phone.Clock.Run(2);
        Assert.True(CanLook());
        phone.Reply = """{"error_code":108,"response":{}}""";
        Press("Check again");
        phone.Clock.Run(1);
        Assert.False(CanLook());
    }

    [Fact]
    public void MusicThatWasTurnedOffStaysOff()
    {
        float Volume() => All<MasterWorkerSoundManager>().Single().controllers[(int)EnumSoundSourceType.Background].source.Volume;
        Assert.Equal(1, Volume());
        Press("Settings");
        phone.Clock.Run(.5);
        Press("MusicOff");
        Assert.Equal(0, Volume());
        Open();
        Assert.Equal(0, Volume());
        Press("Settings");
        phone.Clock.Run(.5);
        Press("MusicOn");
        Assert.Equal(1, Volume());
    }

    [Fact]
    public void EachOffenceLightsOneWarningLight()
    {
        var hud = All<MasterWorkerMatchMakeHud>().Single();
        int Lit() => hud.viewWarningLightsInfo.uiContentWarningLights.Count(static light => light.LightOn);
        foreach (var offences in new[] { 2, 0 })
        {
            phone.Process.Do(() => hud.SetWarningLights(offences));
            Assert.Equal((offences, offences > 0), (Lit(), hud.view.warningLights.Active));
        }
    }

    /// <summary>The key is easily hit by accident, and everything stays silent at the next start, too.</summary>
    [Fact]
    public void TheSettingsEndAnAccidentalSilence()
    {
        float Volume()
        {
            var volume = -1f;
            phone.Process.Do(() => volume = phone.Process.The<Sound>().Channel(SilenceKey.Channel).Volume);
            return volume;
        }
        Press("Settings");
        phone.Clock.Run(.5);
        phone.Process.Do(() => phone.Process.The<Input>().KeyDown(Key.M));
        phone.Clock.Run(.5);
        Assert.Equal(0, Volume());
        Press("Unmute");
        Assert.Equal(1, Volume());
        phone.Clock.Run(.5);
        Assert.DoesNotContain(All<Button>(), static button => button is { Name: "Unmute", IsActive: true });
    }

    [Fact]
    public void TheTrainingAlwaysOpensWithTheRoles()
    {
        for (var times = 0; times < 2; times++)
        {
            Press("Training");
            phone.Clock.Run(.5);
            var cards = All<UiContentCharacter>().Where(static card => card.IsActive).ToArray();
            // Two different roles are both called godfather.
            Assert.Equal(Ask(new MasterJobGetAllCharacterInfos()).CharacterObjectInfos.DistinctBy(static role => role.displayName).Count() + 1, cards.Length);
            Press("Rules");
            Assert.DoesNotContain(All<UiContentCharacter>(), static card => card.IsActive);
            phone.Process.Do(() => All<TrainingWindow>().Single().Back.Press());
            phone.Clock.Run(.5);
        }
    }
}
