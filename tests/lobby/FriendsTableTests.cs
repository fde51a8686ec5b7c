using System.Globalization;
using Tarnwick.Lobby;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Lobby;

/// <summary>A phone at a friends' table, with the test in place of the load balancer.</summary>
public class FriendsTableTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly List<string> errors = [];
    readonly MasterWorkerCustomMatchHud hud;
    readonly TableWindow room;

    public FriendsTableTests()
    {
        phone.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) errors.Add($"{entry.Tag}: {entry.Text}"); });
        TableWindow? made = null;
        phone.Scenes.Define("table", () =>
        {
            made = new();
            return
            [
                .. WorkerScene.Of([new MasterWorkerCustomMatchHud(new(), made) { MatchButtons = [], LeaveQueue = static () => { } }]),
                new Canvas("Windows") { KeepSafe = true, Children = [made] },
            ];
        });
        Phone.Begin(phone, "table");
        clock.Add(phone);
        clock.Run(1);
        (hud, room) = (phone.Scenes.Find<MasterWorkerCustomMatchHud>()!, made!);
    }

    static LobbyPlayerInfo Player(int seat) => new(
        string.Create(CultureInfo.InvariantCulture, $"{seat}"), seat % 4 == 3 ? $"Sir_Archibald_of_the_{seat}th_Teahouse" : $"شاهزاده خانم گلاب‌افشان {seat}",
        new(
        [
            new("Color", seat), new("VoiceChat", seat % 3 > 0), new("SelectedGroupId", seat % 2 == 0 ? "G" : ""),
            new("Groups", """
                {"Groups":[{"group":{"id":"G","name":"انجمن دوستداران چای و پولکی","description":"","avatar_url":"{\"Background\":\"Tile\",\"Frame\":\"Tray\",\"Icon\":\"Moon\"}",
                "open":false,"level":3,"edge_count":7,"max_count":30},"state":2}]}
                """),
        ]));

    void Sit(int players, int seats = 12)
    {
        phone.Do(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, "1");
            hud.JoinedLobby(new("میز بچه‌های محله‌ی بالای بازارچه‌ی کنار رودخانه", "table", new()
            {
                MaxPlayer = seats, MaxWatchMan = 2, Setup = "Classic", CanStart = true, Deck = """{"Name":"نقش‌های همیشگی بچه‌های محله","Roles":[2,4]}""",
            }, []));
            hud.PlayersStatusesChanged(new("table", "",
                Enumerable.Range(1, players + 2).ToDictionary(static seat => Player(seat).UniqId, static seat => Math.Min(seat - 1, 2))));
            hud.MatchPlayerChanged(new(
                [new("WatchMan", [Player(players + 1), Player(players + 2)], 0, 2), new("Player", [.. Enumerable.Range(1, players).Select(Player)], 4, seats)],
                new() { ["2"] = Player(2).DisplayName }, [], false));
            hud.PlayerReadyStatusChanged(new("table",
                Enumerable.Range(1, players + 2).ToDictionary(static seat => Player(seat).UniqId, static seat => seat % 2 == 1)));
            hud.LobbyMessageReceived(new("5", Player(5).DisplayName, "سلام به همه، من آمدم و چای هم آورده‌ام؛ کی شروع می‌کنیم؟"));
            hud.VoiceReceived(new("6", true));
        });
        clock.Run(1);
    }

    [Theory, InlineData(450, 1000), InlineData(360, 640), InlineData(1280, 800)]
    public void TwelveLongNamesFitOnTheScreen(int width, int height)
    {
        phone.Do(() => phone.The<Screen>().Resize(new(width, height)));
        Sit(12);
        phone.Do(() =>
        {
            var file = Path.Combine(AppContext.BaseDirectory, "screens", $"friends-{width}x{height}.png");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, phone.The<Screen>().ToPng());
        });
        Assert.Equal(14, room.Seats.Count(static seat => seat.UniqId.Length > 0));
        Assert.Equal((width, height) != (360, 640), room.viewChat.IsVisible);
        Assert.Empty(errors);
    }

    /// <summary>News may come in any order, and about players without a seat or without a name.</summary>
    [Fact]
    public void MembersWithoutASeatOrNameDoNotHideOthers()
    {
        Sit(5, seats: 4);
        Assert.Equal(["6", "7", "1", "2", "3", "4"], room.Seats.Select(static seat => seat.UniqId));
        phone.Do(() =>
        {
            hud.PlayersStatusesChanged(new("table", "", new() { ["nobody"] = 7 }));
            hud.LobbyPlayerCustomDataChanged(new("table", [new("2", "x", new()), new("gone", "x", new())]));
            hud.LobbySettingChanged(new("table", new() { MaxPlayer = 5, MaxWatchMan = 0, Deck = "no deck" }));
        });
        clock.Run(1);
        Assert.Equal(["1", "2", "3", "4", "5"], room.Seats.Select(static seat => seat.UniqId));
        Assert.Empty(errors);
    }

    /// <summary>Else he could never start the match.</summary>
    [Fact]
    public void AnOwnerWhoIsReportedAsNotReadyCanBecomeReady()
    {
        Sit(3);
        foreach (var isReady in (bool[])[false, true])
        {
            phone.Do(() => hud.PlayerReadyStatusChanged(new("table", new() { ["1"] = isReady })));
            Assert.Equal((!isReady, false), (room.buttonReady.Active, room.buttonNotReady.Active));
        }
    }

    [Fact]
    public void AMessageThatIsTooLongStaysInTheInput()
    {
        Sit(5);
        List<int> sent = [];
        phone.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobCustomLobbySendMessage line) => sent.Add(line.Message.Length)));
        foreach (var (length, left) in new[] { (500, 0), (501, 501) })
        {
            phone.Do(() =>
            {
                room.inputFieldMessage.Focus();
                phone.The<Input>().Type(new string('س', length));
                room.buttonSend.Press();
            });
            clock.Run(.1);
            Assert.Equal(left, room.inputFieldMessage.Text.Length);
        }
        Assert.Equal([500], sent);
    }

    /// <summary>Else his next line is lost, and its letters are taken for keys of the game.</summary>
    [Fact]
    public void WhoeverSendsALineWithTheButtonCanWriteOn()
    {
        Sit(5);
        foreach (var line in (string[])["سلام", "خوبی؟"])
        {
            phone.Do(() =>
            {
                if (line == "سلام") phone.The<Input>().TapOn(room.inputFieldMessage);
                phone.The<Input>().Type(line);
                Assert.Equal(line, room.inputFieldMessage.Text);
                phone.The<Input>().TapOn(room.buttonSend);
            });
            clock.Run(.5);
        }
    }

    /// <summary>He may have written "not yet", and not seen that the chat didn't have the focus.</summary>
    [Fact]
    public void EnterReportsNobodyAsReady()
    {
        Sit(5);
        List<bool> told = [];
        phone.Do(() =>
        {
            MasterJobManager.SubscriptJob(this, (MasterJobSetReadyState job) => told.Add(job.ReadyStat));
            hud.PlayerReadyStatusChanged(new("table", new() { ["1"] = false }));
            phone.The<Input>().KeyDown(Key.Enter);
        });
        Assert.Empty(told);
        phone.Do(() => phone.The<Input>().TapOn(room.buttonReady));
        Assert.Equal([true], told);
    }

    /// <summary>Whoever owned the table before him may have made it, and his own one may have the same name.</summary>
    [Fact]
    public void AnOwnerIsShownTheTablesDeckEvenIfItIsNotHis()
    {
        phone.Do(() => hud.UpdateDeckList(new(0,
        [
            .. SetupInfoDisplayHud.Of("Classic").Decks.Select(static deck => new RuntimeDeckInformation(true, deck)),
            new(false, new("نقش‌های همیشگی بچه‌های محله", [CharacterNames.Citizen, CharacterNames.Citizen, CharacterNames.MafiaSimple], default, [])),
        ])));
        Sit(5);
        phone.Do(room.deck.Press);
        Assert.Equal([CharacterNames.MafiaSimple, CharacterNames.Doctor], room.DeckChange.Choice.Deck!.Roles);

        // From there he reaches each variant.
        var choice = room.DeckChange.Choice;
        Button Turn(string name) => choice.Below<Button>().Single(button => button.Name == name);
        phone.Do(() =>
        {
            while (Turn("Previous setup").Interactable) Turn("Previous setup").Press();
            List<SetupInfoDisplayHud> seen = [choice.Setup];
            for (; Turn("Next setup").Interactable && seen.Count < 20; seen.Add(choice.Setup)) Turn("Next setup").Press();
            Assert.Equal(SetupInfoDisplayHud.Played, seen);
            while (choice.Setup.id != "Classic") Turn("Previous setup").Press();
            Assert.Equal([CharacterNames.MafiaSimple, CharacterNames.Doctor], choice.Deck!.Roles);
        });
    }

    [Fact]
    public void ADeckMadeForAnotherVariantLeavesTheTablesDeckChosen()
    {
        RuntimeDeckInformation Own(string name, SetupInfoDisplayHud setup) =>
            new(false, new(name, [CharacterNames.Citizen, CharacterNames.Citizen, CharacterNames.MafiaSimple], default, []) { Setup = setup.id });
        var choice = room.DeckChange.Choice;
        void Turn(string name) => choice.Below<Button>().Single(button => button.Name == name).Press();
        phone.Do(() =>
        {
            SetupInfoDisplayHud[] setups = [.. SetupInfoDisplayHud.Played];
            RuntimeDeckInformation[] decks = [Own("first", setups[0]), Own("second", setups[0])];
            hud.UpdateDeckList(new(0, decks));
            choice.Choose(setups[0].id, decks[1].DeckInformation);
            Turn("Next setup");
            hud.UpdateDeckList(new(2, [.. decks, Own("third", setups[1])]));
            Assert.Equal("third", choice.Deck!.Name);
            Turn("Previous setup");
            Assert.Equal("second", choice.Deck!.Name);
        });
    }

    /// <summary>New tables have a number with Persian digits in their names, which many keyboards can't write.</summary>
    [Theory, InlineData("345"), InlineData("٣٤٥"), InlineData("ميز"), InlineData("گلاب افشان")]
    public void ATableIsFoundFromAnyKeyboard(string typed)
    {
        var table = new LobbyInfo("میز ۳۴۵", "", "", 0, "", "گلاب\u200Cافشان", 0, 0, 0, 0, 0, 0, 0, 0, false, false, "", "", "");
        Assert.True(new LobbyFilterInfo(LobbyFilterByEnum.LobbyNameAndHostName, typed).Keeps(table));
    }

    [Fact]
    public void AFreeSeatAndTheButtonInviteFriendsUntilTheTableIsFull()
    {
        var calls = 0;
        phone.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobSocialHudFriendsOverlayRequest _) => { calls++; }));
        Sit(3, seats: 4);
        phone.Do(() =>
        {
            foreach (var free in room.Seats.Where(static seat => seat.UniqId.Length == 0)) free.Press();
            room.buttonInvite.Press();
        });
        clock.Run(.1);
        Assert.Equal((2, true), (calls, room.buttonInvite.Active));
        Sit(4, seats: 4);
        Assert.False(room.buttonInvite.Active);
    }

    [Fact]
    public void NewMessagesDoNotScrollAwayFromOlderOnes()
    {
        phone.Do(() => phone.The<Screen>().Resize(new(450, 1000)));
        Sit(5);
        void Say(string who, int times)
        {
            for (var i = 0; i < times; i++) phone.Do(() => hud.LobbyMessageReceived(new(who, "مهسا", "سلام")));
            clock.Run(1);
            phone.Do(room.LayoutNow);
        }
        void Expect(bool older) => phone.Do(() => Assert.Equal((older, older), (room.messageList.NormalisedPosition > .5f,
            room.Below<Button>(alsoInactive: true).First(static button => button.Name == "Newest line").Active)));
        Say("5", 20);
        Expect(older: false);
        phone.Do(() => room.messageList.NormalisedPosition = 1);
        Say("5", 1);
        Expect(older: true);
        Say("1", 1);
        Expect(older: false);
    }
}
