using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Scenes;
using Tarnwick.Tests.Services;

namespace Tarnwick.Tests.Lobby;

public class LobbyPopupTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly List<string> errors = [];
    PopupGroup[] windows = [];
    string[] silence = [];

    public LobbyPopupTests()
    {
        phone.Log.Written.Add(entry => errors.Add(entry.Text));
        phone.Use(Controls.Theme);
        phone.Scenes.Define("lobby", () =>
        {
            windows = [.. PopupWindows.Usual(), .. PopupWindows.OfLobby()];
            var master = new MasterWorkerPopupMaster { Silence = () => silence };
            return WorkerScene.Of([new MasterWorkerStaticsInitiator(), master, new MasterWorkerPopupHud { groups = windows }])
                .Append(PopupWindows.Show(windows));
        });
        clock.Add(phone);
        phone.Run(() => phone.Scenes.Load("lobby").Detach("test"));
        clock.Run(.5);
    }

    PopupGroup Show(string name, PopupGroupName kind, bool closes, string? key = null, DynamicVariable? value = null)
    {
        clock.Ask(phone, new MasterJobAddPopupMaster("Lobby", name, kind, closes, [null, null], CustomDynamicData: key is null ? [] : [new(key, value!)]));
        return Array.Find(windows, window => window.groupName == kind)!;
    }

    [Fact]
    public void TimedPopupsCloseWhenTheirTimeEnds()
    {
        var invitation = Show("InviteLobbyRequest", PopupGroupName.InviteRequest, false, "CloseTime", 15.5f);
        clock.Run(15);
        Assert.True(invitation.View.IsVisible);
        clock.Run(1);
        Assert.False(invitation.View.IsVisible);

        var offer = Show("Offer", PopupGroupName.Offer, false, "ExpiredTime", "25:0:1");
        clock.Run(2.5);
        Assert.Equal("تا 1 روز دیگر", offer.texts[2].Text);
        clock.Ask(phone, new MasterJobHidePopup(PopupGroupName.Offer));
        Show("Offer", PopupGroupName.Offer, false, "ExpiredTime", "0:0:5");
        clock.Run(4);
        Assert.True(offer.View.IsVisible);
        clock.Run(2);
        Assert.False(offer.View.IsVisible);
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("PostFailed")]
    [InlineData("ErrorInAccess")]
    public void TheInternetIsOnlyBlamedIfNothingElseIsKnown(string name)
    {
        string Body() => Show(name, PopupGroupName.Message, closes: true).texts[1].Text;
        Assert.Contains("اینترنت", Body());
        clock.Ask(phone, new MasterJobHidePopup(PopupGroupName.Message));
        silence = ["قهوه‌خانه جواب نمی‌دهد", "نشانی تازه را بپرس."];
        Assert.Equal(silence[1], Body());
    }

    [Fact]
    public void TheSecondTouchOfADoubleTapAnswersNoQuestion()
    {
        var question = Show("SureLeaveLobby", PopupGroupName.Message, closes: true);
        foreach (var (wait, isOpen) in ((double, bool)[])[(.1, true), (.3, false)])
        {
            clock.Run(wait);
            phone.Do(() => phone.The<Input>().TapOn(question.buttons!.Children.OfType<Button>().First()));
            Assert.Equal(isOpen, question.View.IsVisible);
        }
    }

    [Fact]
    public void AnExplanationIsInterruptedByAQuestionAndContinuesAfterwards()
    {
        foreach (var line in (string[])["یک", "دو"])
            clock.Ask(phone, new MasterJobAddRulingMessage(
                custom: true, "", line, backgroundButton: true, backgroundImage: true, nextImage: false, null, PopupGroupName.RulingMessageCitizen));
        var talk = Array.Find(windows, static window => window.groupName == PopupGroupName.RulingMessageCitizen)!;
        Assert.Equal("یک", talk.texts[1].Text);
        var question = Show("MicrophoneRecognizeCrash", PopupGroupName.Message, closes: false);
        clock.Run(.5);
        Assert.Equal((true, false), (question.View.IsVisible, talk.View.IsVisible));
        phone.Run(() => ((Button)question.buttons!.Children[0]).Press());
        clock.Run(.5);
        Assert.Equal((false, true, "دو"), (question.View.IsVisible, talk.View.IsVisible, talk.texts[1].Text));
    }

    /// <summary>A gift is booked whether its button is pressed or something else closes the popup.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGiftIsClaimedOnceHoweverItsPopupIsClosed(bool pressed)
    {
        var taken = 0;
        clock.Ask(phone, new MasterJobAddPopupMaster("Lobby", "CongratsSpinNow", PopupGroupName.Gift, BackgroundButton: false, [() => taken++]));
        var window = Array.Find(windows, static window => window.groupName == PopupGroupName.Gift)!;
        if (pressed) phone.Run(() => ((Button)window.buttons!.Children[0]).Press());
        else clock.Ask(phone, new MasterJobHidePopup(PopupGroupName.Gift));
        clock.Ask(phone, new MasterJobHidePopup(PopupGroupName.Gift));
        Assert.Equal((1, false), (taken, window.View.IsVisible));
    }

    [Fact]
    public void TheMainAnswerIsHighlightedAndEscapeNeverAnswers()
    {
        var window = Show("MicrophoneRecognizeCrash", PopupGroupName.Message, closes: false);
        Assert.Equal([Buttons.Primary, Buttons.Quiet], Answers());
        Escape();
        Assert.True(window.View.IsVisible);
        phone.Run(() => ((Button)window.buttons!.Children[0]).Press());
        clock.Run(1);
        Show("SureLeaveLobby", PopupGroupName.Message, closes: true);
        Assert.Equal([Buttons.Danger, Buttons.Quiet], Answers());
        Escape();
        clock.Run(1);
        Show("News", PopupGroupName.Message, closes: true);
        Escape();
        Assert.False(window.View.IsVisible);

        IEnumerable<ButtonStyle> Answers() => window.buttons!.Children.OfType<Button>().Select(static button => button.Style);

        void Escape() => phone.Run(() =>
        {
            phone.The<Input>().KeyDown(Key.Escape);
            phone.The<Input>().KeyUp(Key.Escape);
        });
    }

    /// <summary>A guest who has played before elsewhere, maybe at home, is no new player.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void OnlyWhoKnewAnOlderVersionGetsAGiftForThisOne(bool knewIt)
    {
        using var door = new Doorstep();
        if (knewIt) door.Phone.The<Preferences>().Set("VersionGiftStatus", 1);
        door.EnterAsGuest();
        door.Clock.Run(5);
        var (id, device) = (door.Me.Id, door.Phone.The<Device>().Id);
        door.House.Backend.MatchBegan(new() { MatchId = "m", Port = 0, UniqIds = [id], deviceIds = [device] }, new Dictionary<string, string>());
        door.House.Backend.MatchEnded("m", new("m", TeamNames.Citizen, 60, 1, true,
            [new() { UniqId = id, Team = TeamNames.Citizen, CharacterName = CharacterNames.Citizen }], []));
        door.Phone.Do(() => door.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
        door.Clock.Run(10);
        Assert.Equal(knewIt ? 1L : 0, door.House.Run("SELECT count(*) FROM gift WHERE kind = 'Version'"));
    }

    [Fact]
    public void AGiftThatCouldNotBeTakenIsOfferedAgain()
    {
        using var door = new Doorstep();
        door.EnterAsGuest();
        door.Clock.Run(10);
        door.House.Run("INSERT INTO gift (account, kind, item_id, amount, why) SELECT id, 'Code', '0', 5, 'x' FROM account WHERE NOT is_regular");
        PopupGroup? Gift() => door.Phone.Scenes.All<PopupGroup>().FirstOrDefault(static popup => popup is { groupName: PopupGroupName.Gift, Request: not null });
        void Ask() => door.Phone.Do(() => MasterJobManager.DoJob(new MasterJobSyncGiftData()).Detach("test"));
        Ask();
        door.Until(() => Gift() is not null);
        var urls = door.Clock.Await(door.Phone, static () => Task.FromResult(DataBaseManager.Urls));
        door.Phone.Do(() =>
        {
            DataBaseManager.Setup(urls with { BaseUrl = "http://127.0.0.1:9/" });
            Gift()!.buttons!.Children.OfType<Button>().First().Press();
        });
        door.Clock.Run(5);
        door.Phone.Do(() => DataBaseManager.Setup(urls));
        // The player is told that nobody answers.
        door.ClosePopup();
        door.Clock.Run(2);
        Ask();
        door.Until(() => Gift() is not null);
    }
}
