using Tarnwick.Match.Client;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Match;

public class PopupTests
{
    readonly Table table = new(2);
    readonly List<string> answers = [];

    Phone Me => table.Phones[0];

    PopupTests WithScreens(bool join = true)
    {
        foreach (var phone in table.Phones)
            phone.Process.Run(() => phone.Process.The<Screen>());
        if (join) table.JoinAll();
        return this;
    }

    BasePopupRequest Ask(string name, params Action?[] buttons) =>
        Me.Ask(new MasterJobAddPopupMaster("InGame", name, PopupGroupName.Message, BackgroundButton: false, buttons)).Request!;

    Action Answer(string answer) => () => answers.Add(answer);

    static string[] Shown(Phone phone) =>
    [
        .. phone.Process.Scenes.All<PopupGroup>().Where(static group => group.View.IsVisible)
            .Select(static group => string.Join(" | ", group.texts.Where(static text => text.Active).Select(static text => text.Text))),
    ];

    string Title => Shown(Me).Select(static text => text.Split(" | ")[0]).SingleOrDefault("");

    void Press(int button)
    {
        table.Clock.Run(.5);
        var group = Me.Process.Scenes.All<PopupGroup>().Single(static group => group.View.IsVisible);
        Me.Process.Run(() => Me.Process.The<Input>().TapOn((Button)group.buttons!.Children[button]));
    }

    /// <summary>It tells why something can't be done, and players may have little time for another touch.</summary>
    [Theory]
    [InlineData("Ability Is Early", false)]
    [InlineData("Action Error NoMafiaDiedToday", true)]
    public void ABubbleStaysUntilSlowReadersHaveReadIt(string message, bool isLong)
    {
        WithScreens();
        Me.Process.Run(() => MasterJobManager.DoJob(new MasterJobCreateNewMiniPopup("Action", message, default, 2)).Detach(this));
        table.Clock.Run(1);
        Assert.Single(Me.Process.Scenes.All<UiContentMiniPopup>());
        table.Clock.Run(3);
        Assert.Equal(isLong, Me.Process.Scenes.All<UiContentMiniPopup>().Any());
        table.Clock.Run(2);
        Assert.Empty(Me.Process.Scenes.All<UiContentMiniPopup>());
    }

    [Fact]
    public void PopupsAppearOneByOneAndFailedOnesAreSkipped()
    {
        WithScreens();
        Ask("LeaveGame", Answer("leave"), Answer("stay"));
        Ask("There is no such message");
        Me.Ask(new MasterJobAddPopupMaster("Lobby", "Offer", PopupGroupName.Offer, BackgroundButton: false, []));
        Ask("GameNotScored");
        Me.Ask(new MasterJobRemovePopupMaster(new Dictionary<string, string> { ["InGame"] = "GameNotScored" }));
        var duel = Ask("GameIsNotAllocated", Answer("never seen"));
        Me.Ask(new MasterJobWithdrawPopup(duel));
        Assert.Equal("از سر میز بلند می‌شوی؟", Title);
        Ask("DisconnectedFromMainServer", () => throw new InvalidOperationException("broken"), null);
        Ask("LeaveGame", Answer("leave again"), null);

        Press(1);
        Assert.Equal("ارتباطت قطع شد", Title);
        Press(0);
        Assert.Equal("از سر میز بلند می‌شوی؟", Title);
        Press(0);
        Assert.Equal("", Title);
        Assert.Equal(["stay", "leave again"], answers);
        Assert.Equal(["There is no such message", "Offer", "broken"], table.Errors.Select(error =>
            Array.Find(["There is no such message", "Offer", "broken"], error.Contains) ?? error));
    }

    [Fact]
    public void AnAnswerCountsOnceAndCanOpenAnotherPopup()
    {
        WithScreens();
        Ask("LeaveGame", () =>
        {
            answers.Add("leave");
            MasterJobManager.DoJob(new MasterJobHidePopup(PopupGroupName.Message)).Detach(this);
            MasterJobManager.DoJob(new MasterJobAddPopupMaster("InGame", "GameNotScored", PopupGroupName.Message, true, [])).Detach(this);
        });
        var button = Me.Process.Scenes.All<Button>().Single(static button => button.Text == "می‌روم");

        Me.Process.Run(button.Press);
        Me.Process.Run(button.Press);

        Assert.Equal(["leave"], answers);
        Assert.Equal("این بازی امتیازی نداشت", Title);
        table.Clock.Run(.5);
        Me.Process.Run(() => Me.Process.The<Input>().Tap(new(5, 5)));
        Assert.Equal("", Title);
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData("GameNotScored", 0, "")]
    [InlineData("MatchIsOver", 1, "yes")]
    [InlineData("LeaveGame", 2, null)] // Costs the others their game.
    [InlineData("PlayAgain", 2, null)] // Costs the player the end of this one.
    public void EnterGivesTheMainAnswerUnlessItCostsSomething(string name, int buttons, string? answer)
    {
        WithScreens();
        Me.Ask(new MasterJobAddPopupMaster("InGame", name, PopupGroupName.Message, BackgroundButton: true,
            [.. new[] { Answer("yes"), Answer("no") }.Take(buttons)]));
        void Enter() => Me.Process.Run(() =>
        {
            Me.Process.The<Input>().KeyDown(Key.Enter);
            Me.Process.The<Input>().KeyUp(Key.Enter);
        });
        // Nobody has read it yet.
        Enter();
        Assert.NotEqual("", Title);
        table.Clock.Run(.5);
        Enter();
        Assert.Equal(answer ?? "", string.Concat(answers));
        Assert.Equal(answer is null, Title.Length > 0);
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData(MatchScene.Name)]
    [InlineData(LobbyScene.Name)]
    public void PopupsRequestedBetweenScenesWaitForTheNextOne(string next)
    {
        Me.Process.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        WithScreens(join: false);
        table.Clock.Run(.1);
        Me.Ask(new MasterJobWithdrawPopup(Ask("GameNotScored")));
        var shown = Ask("LeaveGame", null, null);
        Ask("GameIsNotAllocated", [null]);

        Me.Process.Run(() => Me.Process.Scenes.Load(next).Detach(this));
        table.Clock.Run(2);

        Assert.Equal("از سر میز بلند می‌شوی؟", Title);
        Me.Ask(new MasterJobWithdrawPopup(shown));
        Assert.Equal("این بازی برگزار نشد", Title);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void TheWaitingPopupIsShownBesideOthersUntilAllWorkIsDone()
    {
        WithScreens();
        var done = new bool[2];
        Me.Ask(new MasterJobShowWaiter("Waiters", "Please Wait", () => done[0]));
        Me.Ask(new MasterJobShowWaiter("Waiters", "Please Wait", () => done[1]));
        Ask("LeaveGame", null, null);
        Assert.Equal(2, Shown(Me).Length);

        done[0] = true;
        table.Clock.Run(.5);
        Assert.Equal(2, Shown(Me).Length);
        done[1] = true;
        table.Clock.Run(.5);
        Assert.Equal("از سر میز بلند می‌شوی؟", Title);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AMissingOutfitBundleIsReported()
    {
        WithScreens();
        Me.Ask(new MasterJobUnloadAllAssetBundles());
        Assert.False(Me.Ask(new MasterJobInitAssetBundle("/nowhere")).Success);
        Assert.Equal("لباس‌ها باز نشد", Title);
    }

    [Fact]
    public void OnlyTheServerCanShowNarration()
    {
        WithScreens();
        var other = table.Phones[1];
        table.Server.Run(() =>
        {
            MasterJobManager.DoJob(new MasterJobCreateCustomPopup("<color=red>علی => رضا</color> رفت", "خبر")).Detach(table);
            MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(other.Id, "فقط برای تو")).Detach(table);
            new InstructionList
            {
                new InstructionAddNetworkPopupRequest
                {
                    m_Group = "InGame", m_Name = "GameNotScored", m_ReplaceTexts = ["", "12"], m_Audience = new List<string> { other.Id },
                },
            }.Start(new(), table.Server.Scenes.Find<MasterWorkerNetworkPopup>()!);
        });
        Me.Process.Run(() =>
        {
            var lines = Me.Process.Scenes.Find<MasterWorkerNetworkManager>()!.LinesHandler;
            lines.SendToGlobal(new MessageCreateCustomPopup { Info = "forged" });
            lines.SendToGlobal(new MessagePopupRequest { GroupName = "InGame", PopupName = "LeaveGame", Popup = "Message" });
        });
        table.Clock.Run(1);

        Assert.Equal(["خبر | علی => رضا رفت"], Shown(Me));
        Assert.Equal(["خبر | علی => رضا رفت"], Shown(other));
        // Popups close by themselves, as soon as there was time to read them.
        table.Clock.Run(5);
        Assert.Empty(Shown(Me));
        Assert.Equal(["فقط برای تو"], Shown(other));
        table.Clock.Run(5);
        Assert.Equal(["این بازی امتیازی نداشت | 12"], Shown(other));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AQuestionDoesNotWaitForTheNarrator()
    {
        WithScreens();
        foreach (var text in new[] { "اول", "دوم" })
            Me.Ask(new MasterJobAddRulingMessage(true, "خبر", text, true, true, false, [], PopupGroupName.RulingMessageCitizen));
        Assert.Equal(["خبر | اول"], Shown(Me));
        Me.Process.Run(Me.Process.Scenes.Find<LeaveButton>()!.Press);
        table.Clock.Run(.2);
        Assert.Equal("از سر میز بلند می‌شوی؟", Title);

        Press(1);
        table.Clock.Run(.5);
        Assert.Equal(["خبر | دوم"], Shown(Me));
        // His text could cover what a touch opens at a seat.
        Me.Process.Run(() => Me.Process.The<Input>().TapOn(Me.Process.Scenes.All<SeatView>().First(seat => seat.Player.ConnectionId != Me.Id)));
        table.Clock.Run(.5);
        Assert.Empty(Shown(Me));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ANarrationThatCannotBeClosedDisappearsByItself()
    {
        WithScreens();
        Me.Process.Run(() => MasterBroadcast.Broadcast(
            new EventReceivedPopupRequest("InGame", "GameNotScored", "RulingMessageGlobal", BackgroundButton: false, [], [], [])).Detach(this));
        for (var touches = 0; touches < 3; touches++)
        {
            table.Clock.Run(1);
            Me.Process.Run(() => Me.Process.The<Input>().TapOn(Me.Process.Scenes.All<PopupGroup>().Single(static group => group.View.IsVisible).View));
        }
        Assert.NotEmpty(Shown(Me));
        table.Clock.Run(12);
        Assert.Empty(Shown(Me));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ADisconnectedPlayerIsAskedOnceAndReturnsToHisSeat()
    {
        WithScreens();
        table.Network.Cut(Me.Process);
        Assert.True(table.Clock.Until(() => Title == "ارتباطت قطع شد", 60));

        Press(0);
        Assert.True(table.Clock.Until(() => Title == "ارتباطت قطع شد", 60));
        table.Network.Restore(Me.Process);
        Press(0);
        table.Clock.Run(5);

        Assert.Empty(Shown(Me));
        Assert.Contains(Me.Id, Me.Process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true).Select(static player => player.ConnectionId));

        // A player who leaves deliberately isn't told that the connection is lost.
        Me.Process.Run(MasterWorkerStaticsInitiator.UnInit);
        Me.Join();
        table.Clock.Run(5);
        Assert.Empty(Shown(Me));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void JoiningInASecondWindowIsReportedInTheFirst()
    {
        WithScreens();
        var second = new Phone(table, Me.Id, "پنجره‌ی دوم", 77);
        second.Process.Run(() => second.Process.The<Screen>());
        second.Join();
        table.Clock.Run(20);

        Assert.Equal("از پنجره‌ی دیگری آمدی", Title);
        Assert.Empty(Shown(second));
        Assert.Single(second.Process.Scenes.Find<MasterWorkerNetworkManager>()!.transport.GetClients());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ADuelsQuestionIsShownAndClosesWithItsRequest()
    {
        WithScreens();
        var asking = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGetPlayer(Table.Id(2)))).Player!;
        IPlayerRequest? Request(int kind) => table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobSetPlayerRequest(
            asking.EntityId, kind, Table.Id(2), Me.Id, SyncInfo.Only(Me.Id), [new("PopupGroupName", "InGame"), new("PopupName", "LeaveGame")]))).PlayerRequest;

        var duel = Request(PlayerRequestsData.PLAYER_REQUEST_DUAL)!;
        table.Clock.Run(1);
        Assert.Empty(Shown(table.Phones[1]));
        Press(0);
        table.Clock.Run(1);
        Assert.Equal(RequestStatus.Accepted, duel.Status);

        Request(PlayerRequestsData.PLAYER_REQUEST_DUAL);
        table.Clock.Run(1);
        Assert.NotEmpty(Shown(Me));
        Request(-1);
        table.Clock.Run(1);
        Assert.Empty(Shown(Me));
        Assert.Empty(table.Errors);
    }
}
