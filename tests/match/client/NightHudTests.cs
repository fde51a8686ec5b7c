using System.Text.RegularExpressions;
using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public partial class NightHudTests
{
    readonly Table table = new(4, change: static match => match with
    {
        SetupName = "GunSlinger",
        Deck = new DeckInformation("میز", [CharacterNames.Dun, .. Enumerable.Repeat(CharacterNames.Doctor, 3)], DeckInformationSettings.Create(), []).Write(),
    });

    GameProcess Me => table.Phones[0].Process;

    string[] Asleep => AsleepOn(Me);

    static string[] AsleepOn(GameProcess phone) => [.. phone.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true)
        .Where(static player => player.Entity.FindWorker<WorkerSleep>()!.IsPlayerSleep).Select(static player => player.ConnectionId).Order()];

    void OpenScreen()
    {
        Me.Use(Controls.Theme);
        Me.Run(() => Me.The<Screen>().Resize(new(450, 1000)));
    }

    void Enter(string state)
    {
        table.Server.Run(() => table.Server.Scenes.Find<MasterWorkerStateMachineCore>()!.OnStateChanged(new("", "", "", state)));
        table.Clock.Run(2);
    }

    IEntity Become(CharacterNames role)
    {
        var characters = table.Server.Scenes.Find<MasterWorkerCharacters>()!;
        table.Clock.Await(table.Server, () => characters.CreateDirectCharacter(Table.Id(1), -1, role, false, []));
        return characters.GetCharacterByUniqueId(Table.Id(1))!;
    }

    void Return()
    {
        table.Restart(0);
        OpenScreen();
        table.Phones[0].Join();
        table.Clock.Run(3);
    }

    [Fact]
    public void AnAwakePlayerSeesWhoSleepsAndKeepsHisChoiceAfterReturning()
    {
        OpenScreen();
        table.JoinAll();
        Become(CharacterNames.Doctor);
        table.Ask(new MasterJobGoNight(60));
        Enter("NightTurn_Mafia");
        Assert.Equal([Table.Id(1), Table.Id(2), Table.Id(3), Table.Id(4)], Asleep);
        Assert.Null(Me.Scenes.Find<ActionsPanel>());

        Enter("NightTurn_Citizen");
        Assert.Equal([Table.Id(2), Table.Id(3), Table.Id(4)], Asleep);
        Me.Run(Me.Scenes.All<UiContentTarget>().First(target => target.Name == $"Target {Table.Id(3)}").Press);
        table.Clock.Run(1);

        // A moderator makes it day, and night again.
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<ActionsPanel>());
        table.Ask(new MasterJobGoNight(60));
        table.Clock.Run(1);
        Assert.True(Me.Scenes.Find<ActionsPanel>()!.cancelExecutedActions.Active);

        Return();
        Assert.Equal([Table.Id(2), Table.Id(3), Table.Id(4)], Asleep);
        var panel = Me.Scenes.Find<ActionsPanel>()!;
        Assert.True(panel.cancelExecutedActions.Active);
        Me.Run(panel.cancelExecutedActions.Press);
        table.Clock.Run(1);
        Assert.Empty(table.Server.Scenes.Find<MasterWorkerActionManager>()!.WaitingOf(Table.Id(1)));
        Assert.NotEmpty(Me.Scenes.All<UiContentTarget>());

        table.Ask(new MasterJobGoDay());
        Enter("StartDay");
        Assert.Empty(Asleep);
        Assert.Null(Me.Scenes.Find<ActionsPanel>());
        Assert.Empty(table.Errors);
    }

    /// <summary>His only action has opened by itself, and its button looks as if it had to be touched.</summary>
    [Fact]
    public void WhoeverTouchesAnActionThatHasOpenedByItselfCanChooseATarget()
    {
        OpenScreen();
        table.JoinAll();
        Become(CharacterNames.Doctor);
        table.Ask(new MasterJobGoNight(60));
        Enter("NightTurn_Citizen");
        foreach (var isOpen in new[] { true, false, true })
        {
            Me.Run(Me.Scenes.Find<ActionButton>()!.Press);
            table.Clock.Run(1);
            Assert.Equal(isOpen, Me.Scenes.Find<UiContentTarget>() is not null);
        }
        Assert.Empty(table.Errors);
    }

    /// <summary>Whoever reads his card while others are awake would not see that it is his turn.</summary>
    [Fact]
    public void APlayersOpenCardClosesWhenHeWakesUpToAct()
    {
        OpenScreen();
        table.JoinAll();
        Become(CharacterNames.Doctor);
        // A new role is shown by itself.
        table.Clock.Run(11);
        table.Ask(new MasterJobGoNight(60));
        Enter("NightTurn_Mafia");
        Me.Run(Me.Scenes.Find<UiContentCharacterCard>()!.DetailsAsked!);
        table.Clock.Run(3);
        Assert.NotNull(Me.Scenes.Find<RolesView>());
        Enter("NightTurn_Citizen");
        Assert.Null(Me.Scenes.Find<RolesView>());
        Assert.NotEmpty(Me.Scenes.All<UiContentTarget>());

        // He may still read it.
        Me.Run(Me.Scenes.Find<UiContentCharacterCard>()!.DetailsAsked!);
        table.Clock.Run(3);
        Assert.NotNull(Me.Scenes.Find<RolesView>());

        // In the morning he has only some seconds to ask who has left.
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        Assert.NotNull(Me.Scenes.Find<RolesView>());
        table.Ask(new MasterJobStartStatusQuery(true));
        table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<RolesView>());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void APlayersOpenCardClosesWhenTheMafiaWantsHim()
    {
        OpenScreen();
        table.JoinAll();
        Become(CharacterNames.Citizen);
        table.Clock.Run(11);
        table.Ask(new MasterJobGoNight(60));
        Enter("NightTurn_Citizen");
        Me.Run(Me.Scenes.Find<UiContentCharacterCard>()!.DetailsAsked!);
        table.Clock.Run(3);
        Assert.NotNull(Me.Scenes.Find<RolesView>());
        var me = table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!;
        table.Ask(new MasterJobSetPlayerRequest(
            me.EntityId, PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE, Table.Id(2), Table.Id(1), SyncInfo.Only(Table.Id(1)), []));
        table.Clock.Run(1);
        Assert.Contains(Me.Scenes.All<Button>(), static button => button.Text is "می‌پذیرم");
        Assert.Null(Me.Scenes.Find<RolesView>());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ADoctorSavesTwoPlayersWithTwoQuickTouches()
    {
        OpenScreen();
        table.JoinAll();
        var role = Become(CharacterNames.Doctor);
        // As at a table of eight.
        table.Server.Run(() => role.FindWorker<WorkerAttribute>()!.SetAttribute(AttributesData.ATTRIBUTE_ENERGY, 2));
        table.Ask(new MasterJobGoNight(60));
        Enter("NightTurn_Citizen");
        foreach (var seat in new[] { 3, 4 })
        {
            Me.Run(Me.Scenes.All<UiContentTarget>().First(target => target.Name == $"Target {Table.Id(seat)}").Press);
            table.Clock.Run(.4);
        }
        Assert.Equal([Table.Id(3), Table.Id(4)],
            table.Server.Scenes.Find<MasterWorkerActionManager>()!.WaitingOf(Table.Id(1)).Select(static action => action.TargetCid));
        Assert.Empty(Me.Scenes.All<UiContentMiniPopup>());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AGuardianWhoHasLostHisGuardSleepsAlsoAfterReturning()
    {
        table.JoinAll();
        var role = Become(CharacterNames.Guardian);
        table.Ask(new MasterJobRemoveActionFromWorker(role.ControllerId, role.EntityId, ActionsData.GUARDIAN_GUARD_ACTION_NAME));
        table.Ask(new MasterJobGoNight(60));
        Enter("NightTurn_First");
        Return();
        Assert.Null(Me.Scenes.Find<ActionsPanel>());
        Assert.Contains(Table.Id(1), Asleep);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void InAScriptedMatchTheMafiaSeesTheCityAsleep()
    {
        var evening = new Evening(6, seed: 1, setup: "Hybird", screens: true);
        Assert.True(evening.Reach("Night"));
        evening.Table.Clock.Run(.5);
        var mafia = evening.Table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Mafia)).Characters.GetControllerId();
        Assert.All(evening.Table.Phones.Where(phone => mafia.Contains(phone.Id)),
            phone => Assert.Equal(evening.Living.Except(mafia).Order(), AsleepOn(phone.Process)));
    }

    /// <summary>On a slow line, phones still ask for a choice when the night is over.</summary>
    [Fact]
    public void WhoeverChoosesTooLateInAScriptedMatchIsntToldToTryAgain()
    {
        var evening = new Evening(6, seed: 1, plays: false, setup: "Hybird", screens: true);
        Assert.True(evening.Reach("Night"));
        evening.Table.Clock.Run(3);
        evening.Table.Network.Delay = .3;
        Assert.True(evening.Reach("Dawn"));
        var phone = evening.Table.Phones.First(static phone => phone.Process.Scenes.All<UiContentTarget>().Any()).Process;
        phone.Do(phone.Scenes.All<UiContentTarget>().First().Press);
        Assert.True(evening.Table.Clock.Until(() => phone.Scenes.All<UiContentMiniPopup>().Any(), 5));
        Assert.Equal("الان وقتش نیست.", phone.Scenes.All<UiContentMiniPopup>().Single().Below<Label>().First().Text);
    }

    [Fact]
    public void AGunslingerWhoReturnsJustBeforeHisTurnChoosesWhichGunHeGivesFirst()
    {
        var evening = new Evening(7, seed: 1, plays: false, setup: "GunSlinger");
        Assert.True(evening.Reach("NightTurn_First"));
        var table = evening.Table;
        var gunslinger = table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Citizen)).Characters
            .First(static role => role.Character.characterName == CharacterNames.Gunslinger).ControllerId;
        // Until a second before his turn.
        table.Clock.Run(17.7);
        var phone = table.Restart(table.Phones.FindIndex(phone => phone.Id == gunslinger));
        phone.Process.Run(static () => GameProcess.Current.The<Screen>());
        phone.Join();
        Assert.True(evening.Reach("NightTurn_Second"));
        table.Clock.Run(3);
        Assert.Equal(2, phone.Process.Scenes.All<ActionButton>().Count());
        Assert.Empty(phone.Process.Scenes.All<UiContentTarget>());
    }

    /// <summary>Fake guns end with the real ones. He hasn't done anything tonight, so he mustn't read that he has.</summary>
    [Fact]
    public void AGunslingerWithoutGunsLearnsThatHeHasNothingToDo()
    {
        var evening = new Evening(7, seed: 1, plays: false, setup: "GunSlinger", screens: true);
        Assert.True(evening.Reach("NightTurn_Second"));
        string Player(CharacterNames role) => evening.Table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Citizen)).Characters
            .First(one => one.Character.characterName == role).ControllerId;
        var gunslinger = evening.Table.Phones.First(phone => phone.Id == Player(CharacterNames.Gunslinger));
        gunslinger.Send(CommandNames.AddAction, new("ActionName", ActionsData.GUNSLINGER_GIVEREALGUN_ACTION_NAME),
            new("TargetEntityId", evening.Entity(Player(CharacterNames.Citizen))), new("SubActionName", ""));
        Assert.True(evening.Reach("NightTurn_Second"));
        evening.Table.Clock.Run(2);
        Assert.Equal("امشب کاری برایت نمانده است.", gunslinger.Process.Scenes.Find<ActionsPanel>()!.Below<Label>().First().Text);
        Assert.Empty(evening.Table.Errors);
    }

    /// <summary>Whoever has two choices by night, or a gun by day, must know at whom he points. He may also shoot during his own speech.</summary>
    [Fact]
    public void WhoeverChoosesCanReadTheNamesOfTheNearestPlayers()
    {
        var evening = new Evening(6, seed: 1, plays: false, setup: "GunSlinger", screens: true, deck: new("",
            [CharacterNames.Dun, CharacterNames.MafiaNato, CharacterNames.Gunslinger, .. Enumerable.Repeat(CharacterNames.Citizen, 3)],
            DeckInformationSettings.Create(), []));
        Phone Player(CharacterNames role) => evening.Table.Phones.First(phone =>
            evening.Table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName == role);
        Assert.True(evening.Reach("NightTurn_First"));
        AssertNamesAreReadable<ActionsPanel>(Player(CharacterNames.MafiaNato), buttons: 2);
        Assert.True(evening.Reach("NightTurn_Second"));
        var (gunslinger, holder) = (Player(CharacterNames.Gunslinger), Player(CharacterNames.Citizen));
        AssertNamesAreReadable<ActionsPanel>(gunslinger, buttons: 2);
        gunslinger.Send(CommandNames.AddAction, new("ActionName", ActionsData.GUNSLINGER_GIVEREALGUN_ACTION_NAME),
            new("TargetEntityId", evening.Entity(holder.Id)), new("SubActionName", ""));
        Assert.True(evening.Reach("Speaking"));
        AssertNamesAreReadable<ListenerPanel>(holder, buttons: 1);
        Assert.True(evening.Table.Clock.Until(() => evening.Speaker == holder.Id, 400));
        AssertNamesAreReadable<TurnPanel>(holder, buttons: 1);

        // For his last chance to shoot he must see the gun, although he is reading his card.
        Assert.True(evening.Table.Clock.Until(() => evening.Speaker != holder.Id, 400));
        holder.Process.Do(holder.Process.Scenes.Find<UiContentCharacterCard>()!.DetailsAsked!);
        evening.Table.Clock.Run(.5);
        Assert.NotNull(holder.Process.Scenes.Find<RolesView>());
        Assert.True(evening.Reach("TimesForUsingGuns"));
        evening.Table.Clock.Run(1);
        Assert.Null(holder.Process.Scenes.Find<RolesView>());

        void AssertNamesAreReadable<T>(Phone phone, int buttons) where T : OwnPanel
        {
            phone.Process.Use(Controls.Theme);
            phone.Process.Do(() => phone.Process.The<Screen>().Resize(new(450, 1000)));
            evening.Table.Clock.Run(5);
            phone.Process.Do(() =>
            {
                // Nothing is drawn here that would place the widgets.
                foreach (var canvas in phone.Process.The<Screen>().Canvases()) canvas.LayoutNow();
                static float Y(Widget widget, float units) => widget.Canvas!.ToScreen(new(0, units)).Y;
                var lowestName = phone.Process.Scenes.All<SeatView>().Max(static seat => Y(seat, seat.OnCanvas.Bottom));
                var actions = phone.Process.Scenes.All<ActionButton>().Where(static button => button.IsActive).ToArray();
                Assert.Equal(buttons, actions.Length);
                Assert.All<Widget>([phone.Process.Scenes.Find<T>()!, .. actions], widget => Assert.InRange(Y(widget, widget.OnCanvas.Y), lowestName, 1000));
            });
        }
    }

    /// <summary>He may shoot only in the night after the Mafia has lost somebody. Later he mustn't read that all of them are still there.</summary>
    [Fact]
    public void AMafiosoWithoutAGunIsToldWhyHeOnlyWatches()
    {
        var evening = new Evening(7, seed: 1, plays: false, setup: "Classic", screens: true, deck: new("",
            [CharacterNames.MafiaSimple, CharacterNames.MafiaShotless, CharacterNames.Sniper, .. Enumerable.Repeat(CharacterNames.Citizen, 4)],
            DeckInformationSettings.Create() with { SpeakTime = 8 }, []));
        Assert.True(evening.Reach("NightTurn_Citizen"));
        Phone Player(CharacterNames role) => evening.Table.Phones.First(phone =>
            evening.Table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName == role);
        Player(CharacterNames.Sniper).Send(CommandNames.AddAction, new("ActionName", ActionsData.SNIPE_ACTION_NAME),
            new("TargetEntityId", evening.Entity(Player(CharacterNames.MafiaSimple).Id)), new("SubActionName", ""));
        foreach (var told in new[] { "یکی از یارانت رفته؛ امشب تو هم در شلیک سهم داری.", "از دیشب کسی از یارانت کم نشده است؛ امشب فقط تماشا می‌کنی." })
        {
            Assert.True(evening.Reach("NightTurn_Mafia"));
            evening.Table.Clock.Run(2);
            Assert.Equal(told, Player(CharacterNames.MafiaShotless).Process.Scenes.Find<ActionsPanel>()!.Below<Label>().First().Text);
        }
        Assert.Empty(evening.Table.Errors);
    }

    /// <summary>An offer that can be refused is accepted only in the city's turn, when the reporter has already been told that there is nothing to ask.</summary>
    [Fact]
    public void AReporterIsAskedAsSoonAsAnOfferIsAccepted()
    {
        CharacterNames[] roles =
        [
            CharacterNames.MafiaNegotiator, CharacterNames.MafiaSimple, CharacterNames.Sniper, CharacterNames.Reporter,
            .. Enumerable.Repeat(CharacterNames.Citizen, 3),
        ];
        var deck = new DeckInformation("", roles, DeckInformationSettings.Create() with { SpeakTime = 8 }, []) { OffersCanBeRefused = true };
        var evening = new Evening(7, seed: 1, plays: false, setup: "Classic", screens: true, deck: deck);
        Phone Player(CharacterNames role) => evening.Table.Phones.First(phone =>
            evening.Table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName == role);
        void Choose(CharacterNames role, string action, CharacterNames target) => Player(role).Send(CommandNames.AddAction,
            new("ActionName", action), new("TargetEntityId", evening.Entity(Player(target).Id)), new("SubActionName", ""));
        Assert.True(evening.Reach("NightTurn_Citizen"));
        Choose(CharacterNames.Sniper, ActionsData.SNIPE_ACTION_NAME, CharacterNames.MafiaSimple);
        Assert.True(evening.Reach("NightTurn_Mafia"));
        Choose(CharacterNames.MafiaNegotiator, ActionsData.MAFIA_NEGOTIATE_ACTION_NAME, CharacterNames.Citizen);
        var (asked, reporter) = (Player(CharacterNames.Citizen).Process, Player(CharacterNames.Reporter).Process);
        Assert.True(evening.Reach("NightTurn_Citizen"));
        evening.Table.Clock.Run(2);
        Assert.Empty(reporter.Scenes.All<UiContentTarget>());

        // Until then he reads his card, which would cover the players whom he can choose.
        reporter.Do(reporter.Scenes.Find<UiContentCharacterCard>()!.DetailsAsked!);
        evening.Table.Clock.Run(1);
        Assert.NotNull(reporter.Scenes.Find<RolesView>());
        asked.Do(asked.Scenes.All<Button>().Single(static button => button.Name == "Answer").Press);
        evening.Table.Clock.Run(2);
        Assert.NotEmpty(reporter.Scenes.All<UiContentTarget>());
        Assert.Null(reporter.Scenes.Find<RolesView>());
        Assert.Empty(evening.Table.Errors);
    }

    /// <summary>Also in variants in which all roles act at the same time.</summary>
    [Theory]
    [InlineData("Classic")]
    [InlineData("Russian")]
    public void SleepingPlayersSeeTheNightsRemainingTime(string setup)
    {
        var table = new Table(4, plays: true, change: match => match with
        {
            SetupName = setup,
            Deck = new DeckInformation("میز", [CharacterNames.MafiaSimple, .. Enumerable.Repeat(CharacterNames.Citizen, 3)],
                DeckInformationSettings.Create() with { SpeakTime = 5 }, []).Write(),
        });
        foreach (var phone in table.Phones)
        {
            phone.Process.FramesASecond = 15;
            phone.Process.Run(static () => GameProcess.Current.The<Screen>());
        }
        table.JoinAll();
        var nights = 0;
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => { nights++; }));
        Assert.True(table.Clock.Until(() => nights == 2, 1200));
        var citizens = table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Citizen)).Characters.GetControllerId();
        var sleeper = table.Phones.First(phone => citizens.Contains(phone.Id)).Process;

        var told = new List<(double Time, int Left)>();
        while (table.Ask(new MasterJobIsNight()).IsNight)
        {
            table.Clock.Run(1);
            var found = sleeper.Scenes.All<Label>().Select(static label => LeftOfTheNight().Match(label.Text)).FirstOrDefault(static found => found.Success);
            if (found is not null)
                told.Add((table.Clock.Time, int.Parse(found.Groups[1].ValueSpan, System.Globalization.CultureInfo.InvariantCulture)));
        }
        Assert.True(told.Count > 5);
        Assert.All(told, line => Assert.InRange(line.Time + line.Left, table.Clock.Time - 3, table.Clock.Time + 3));
        Assert.Empty(table.Errors);
    }

    [GeneratedRegex("تا صبح (\\d+)")] private static partial Regex LeftOfTheNight();

    /// <summary>There isn't room for both below the table.</summary>
    [Fact]
    public void DeadPlayersSeeTheNightsRemainingTimeAndCanLeaveByDay()
    {
        OpenScreen();
        table.JoinAll();
        table.Ask(new MasterJobRemovePlayer(Table.Id(1)));
        table.Clock.Run(1);
        Assert.NotNull(Me.Scenes.Find<ListenerPanel>());
        // A player who touches the place of his vote button must not leave the match by accident.
        var again = Me.Scenes.All<Button>().Single(static button => button.Name == "Play again");
        Assert.False(again.Interactable);
        table.Clock.Run(2);
        Assert.True(again.Interactable);
        table.Ask(new MasterJobGoNight(60));
        table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<ListenerPanel>());
        Assert.NotNull(Me.Scenes.Find<NightPanel>());
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        Assert.NotNull(Me.Scenes.Find<ListenerPanel>());

        // In a wide window there is. Once he has read what it is for, the button is enough.
        Me.Run(() => Me.The<Screen>().Resize(new(1280, 800)));
        table.Ask(new MasterJobGoNight(60));
        table.Clock.Run(8);
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<ListenerPanel>());
        Assert.True(again.IsActive && again.Interactable);
        Assert.Empty(table.Errors);
    }
}
