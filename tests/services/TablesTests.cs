using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>Friends open a table and press what they see, from the menu to their match.</summary>
public sealed class TablesTests() : Quarter(rich)
{
    static readonly ApiContent rich = House.Read(static () => new() { Codes = new([new("گنج", new("1", 500))]) });

    readonly Dictionary<string, Guest> accounts = [];

    /// <summary>Opens the list of tables for a player whose phone number and birthday are known.</summary>
    GameProcess Friend(string name, DataFolder? data = null)
    {
        var phone = Phone(name, accounts[name] = House.Friend(name), data);
        Press(phone, "Friends");
        Town.Until(() => List(phone).State == ViewState.Visible, 10);
        // New players are first told a few things.
        while (phone.Scenes.All<PopupGroup>().Any(static group => group.IsActive && group.groupName == PopupGroupName.RulingMessageCitizen))
        {
            phone.Do(() => phone.The<Input>().Tap(new(225, 500)));
            Town.Clock.Run(1);
        }
        return phone;
    }

    static T Find<T>(GameProcess phone) where T : class => phone.Scenes.Loaded.SelectMany(static scene => scene.Below<T>(alsoInactive: true)).First();
    static TablesWindow List(GameProcess phone) => Find<TablesWindow>(phone);
    static TableWindow Room(GameProcess phone) => Find<TableWindow>(phone);
    static string[] Seated(GameProcess phone) => [.. Room(phone).Seats.Where(static seat => seat.UniqId.Length > 0).Select(static seat => seat.UniqId)];
    static bool Reads(GameProcess phone, string text) =>
        phone.Scenes.All<Label>().Any(label => label.IsActive && label.Canvas is not null && label.Text.Contains(text));

    void Touch(GameProcess phone, string button)
    {
        Town.Until(() =>
        {
            // List lines are only created when drawn.
            phone.Do(() => phone.Scenes.All<Canvas>().First(static canvas => canvas.Name == "Windows").LayoutNow());
            return phone.Scenes.All<Button>().Any(one => one.Name == button && one.IsActive);
        });
        Town.Clock.Run(.4);
        phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().First(one => one.Name == button && one.IsActive)));
        Town.Clock.Run(.1);
    }

    /// <summary>Touches an answer in the open popup.</summary>
    void Answer(GameProcess phone, string text)
    {
        Town.Until(() => Found() is not null);
        Town.Clock.Run(.4);
        phone.Do(() => phone.The<Input>().TapOn(Found()!));
        Town.Clock.Run(.5);
        Button? Found() => phone.Scenes.All<Button>().FirstOrDefault(one => one.IsActive && one.Canvas is not null && one.Text == text);
    }

    void CloseMessage(GameProcess phone, string text)
    {
        Town.Until(() => Reads(phone, text));
        Town.Clock.Run(.5);
        phone.Do(() => phone.The<Input>().Tap(new(5, 5)));
        Town.Until(() => !Reads(phone, text));
    }

    void LayTable(GameProcess owner, string password = "")
    {
        Touch(owner, "New table");
        owner.Do(() =>
        {
            Find<NewTableSheet>(owner).toggleCreateLobbyHavePassword.IsOn = password.Length > 0;
            Find<NewTableSheet>(owner).inputFieldCreateLobbyPassword.Text = password;
        });
        Touch(owner, "Create table");
        Town.Until(() => Seated(owner).Length == 1);
    }

    [Fact]
    public void FriendsMeetAtATableWithAPasswordAndPlayTheOwnersChoice()
    {
        var owner = Friend("مهسا");
        Assert.True(Reads(owner, "هنوز میزی نیست"));
        // What he has looked for in vain is offered for his own table.
        Touch(owner, "Search tables");
        Touch(owner, "Sniper");
        Touch(owner, "Close search");
        Assert.Equal("Sniper", Find<NewTableSheet>(owner).Choice.Setup.id);
        owner.Do(() => Find<NewTableSheet>(owner).Choice.Choose("Classic", ""));
        Touch(owner, "New table");
        owner.Do(() =>
            (Find<NewTableSheet>(owner).toggleCreateLobbyHavePassword.IsOn, Find<NewTableSheet>(owner).inputFieldCreateLobbyName.Text) = (true, "میز ما"));
        Touch(owner, "Create table");
        CloseMessage(owner, "رمز میزت را بنویس");
        owner.Do(() => Find<NewTableSheet>(owner).inputFieldCreateLobbyPassword.Text = "گل");
        Touch(owner, "Create table");
        Town.Until(() => Seated(owner).Length == 1);

        var friend = Friend("بابک");
        Touch(friend, "Join table");
        friend.Do(() => Find<PasswordSheet>(friend).inputFieldJoinLobbyPassword.Text = "خار");
        Touch(friend, "Join with password");
        CloseMessage(friend, "رمز میز این نبود");
        friend.Do(() => Find<PasswordSheet>(friend).inputFieldJoinLobbyPassword.Text = "گل");
        Touch(friend, "Join with password");
        Town.Until(() => Seated(owner).Length == 2 && Seated(friend).Length == 2);
        friend.Do(() => Room(friend).inputFieldMessage.Text = "سلام <b>بچه‌ها</b>");
        Touch(friend, "Say");
        Town.Until(() => Reads(owner, "سلام <b>بچه‌ها</b>") && Reads(owner, "بابک نشست."));

        // With free roles, regulars will come. The match can't start before the friends are ready.
        Touch(owner, "Start");
        Assert.Equal((false, "منتظر 1 نفر"), (Room(owner).buttonPlay.Interactable, Room(owner).buttonPlay.Text));
        Touch(friend, "Ready");
        Town.Until(() => Room(owner).buttonPlay.Interactable);
        Touch(owner, "Start");
        CloseMessage(owner, "چند جا خالی مانده");
        Town.Until(() => Seated(friend).Length == 8);

        // After a change of the deck, the password still applies.
        Touch(owner, "Table deck");
        owner.Do(() => Find<DeckChangeSheet>(owner).Choice.Choose("Sniper", "تک‌تیرانداز ۴ نفره"));
        Touch(owner, "Change deck");
        Town.Until(() => Seated(friend).Length == 4);
        Touch(owner, "Table menu");
        Answer(owner, "چه کسی بیاید؟");
        Assert.Equal("گل", Find<JoinModeSheet>(owner).inputFieldInLobbyPassword.Text);
        Touch(owner, "Keep join mode");
        Touch(owner, "Start");
        Town.Until(() => IsInMatch(owner) && IsInMatch(friend), 40);
        Assert.True(Town.Servers.Single().Has<MatchData>(out var match));
        Assert.Equal(("Sniper", MatchType.Party, 4), (match.SetupName, match.MatchType, match.UniqIds.Length));
        Assert.Equal(["مهسا", "بابک"], match.DisplayNames[..2]);

        // A friend who returns before the owner waits for her; then one touch is enough for each.
        Town.Servers.Single().Quit();
        PlayAgain(friend);
        Town.Until(() => Reads(friend, "مهسا هنوز میز را نچیده"), 10);
        PlayAgain(owner);
        Town.Until(() => Seated(owner).Length == 1, 10);
        Touch(friend, "Join table");
        Town.Until(() => Seated(owner).Length == 2);
        Assert.True(Reads(friend, "میز ما") && Reads(friend, "تک‌تیرانداز ۴ نفره"));
        Touch(friend, "Ready");
        // She knows by now who takes the free seats.
        Touch(owner, "Start");
        Town.Until(() => IsInMatch(owner) && IsInMatch(friend), 40);
        Assert.Empty(Town.Errors);
    }

    /// <summary>Touches "play again" at the end of a match.</summary>
    void PlayAgain(GameProcess phone)
    {
        phone.Do(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.PlaysAgain, true);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.OwnerId, "");
            phone.Scenes.Load(LobbyScene.Name).Detach(this);
        });
        Town.Until(() => phone.Scenes.Active?.Name == LobbyScene.Name);
        Town.Clock.Run(3);
        // Closes the popups about the broken match.
        phone.Do(() => MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static _ => true, AlsoShown: true)).Detach(this));
    }

    /// <summary>He isn't asked whether he really wants to leave, and nobody else has his buttons.</summary>
    [Fact]
    public void AModeratorWhoLeavesTheMatchIsOfferedToReturn()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Touch(friend, "Ready");
        Touch(owner, accounts["مهسا"].Id);
        Answer(owner, "می‌خواهم ناظر باشم");
        Touch(owner, "Start");
        CloseMessage(owner, "چند جا خالی مانده");
        Touch(owner, "Start");
        Town.Until(() => IsInMatch(owner) && IsInMatch(friend), 40);
        Town.Clock.Run(2);
        owner.Do(() => owner.The<Input>().TapOn(owner.Scenes.All<Button>().Single(static button => button.Name == "Leave")));
        Town.Until(() => Reads(owner, "میزت هنوز منتظر توست"), 20);
        Assert.Empty(Town.Errors);
    }

    [Fact]
    public void AFriendWhoseProgramEndedPlaysTheNextRoundToo()
    {
        var folder = Directory.CreateTempSubdirectory("tarnwick-phone-");
        try
        {
            var friend = Friend("بابک", new(folder.FullName));
            Assert.True(Reads(friend, "هنوز میزی نیست"));
            var owner = Friend("مهسا");
            Touch(owner, "New table");
            owner.Do(() =>
            {
                Find<NewTableSheet>(owner).toggleCreateLobbyHavePassword.IsOn = true;
                Find<NewTableSheet>(owner).inputFieldCreateLobbyPassword.Text = "گل";
            });
            Touch(owner, "Create table");
            // The list shows new tables by itself. An invitation brings the password, so he doesn't learn it.
            Town.Until(() => !Reads(friend, "هنوز میزی نیست"));
            var table = owner.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.LobbyId);
            friend.Do(() => friend.Scenes.Find<MasterWorkerCustomMatchHud>()!.AutoJoinLobby(table, "گل", "Classic"));
            Touch(friend, "Ready");
            Touch(owner, "Start");
            CloseMessage(owner, "چند جا خالی مانده");
            Touch(owner, "Start");
            Town.Until(() => IsInMatch(owner) && IsInMatch(friend), 40);

            Town.Clock.Run(1);
            friend.Do(() => friend.Quit());
            Town.Clock.Run(1);
            Town.Clock.Remove(friend);
            friend = Phone("بابک", accounts["بابک"], new(folder.FullName));
            Answer(friend, "برمی‌گردم سر میز");
            Town.Until(() => IsInMatch(friend), 20);

            Town.Servers.Single().Quit();
            PlayAgain(friend);
            Town.Until(() => Reads(friend, "مهسا هنوز میز را نچیده"), 10);
            PlayAgain(owner);
            // Whoever plays on the same computer with another account doesn't get in with his password.
            var sister = Friend("نگار", new(folder.FullName));
            Touch(sister, "Join table");
            Town.Until(() => Find<PasswordSheet>(sister).IsVisible);
            Touch(friend, "Join table");
            Town.Until(() => Seated(owner).Length == 2);

            // If the password is another one by now, he is asked for it, and not told that his was wrong.
            Touch(friend, "Back");
            Town.Until(() => Seated(owner).Length == 1);
            Touch(owner, "Table menu");
            Answer(owner, "چه کسی بیاید؟");
            owner.Do(() => Find<JoinModeSheet>(owner).inputFieldInLobbyPassword.Text = "خار");
            Touch(owner, "Change join mode");
            Touch(friend, "Join table");
            GivePassword(friend, "خار");
            Town.Until(() => Seated(owner).Length == 2);
            Assert.Empty(Town.Errors);
        }
        finally { folder.Delete(recursive: true); }
    }

    void GivePassword(GameProcess phone, string password)
    {
        Town.Until(() => Find<PasswordSheet>(phone).IsVisible);
        Assert.False(Reads(phone, "رمز میز این نبود"));
        phone.Do(() => Find<PasswordSheet>(phone).inputFieldJoinLobbyPassword.Text = password);
        Touch(phone, "Join with password");
    }

    [Fact]
    public void SomeSecondsWithoutALineCostNobodyHisSeat()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Town.Until(() => Seated(owner).Length == 2 && Seated(friend).Length == 2);
        foreach (var silent in (GameProcess[])[Town.Balancer, owner])
        {
            Town.Network.Cut(silent);
            Town.Clock.Run(8);
            Town.Network.Restore(silent);
            Town.Clock.Run(2);
        }
        Assert.Equal(Seated(owner), Seated(friend));
        Touch(friend, "Ready");
        Touch(owner, "Start");
        CloseMessage(owner, "چند جا خالی مانده");
    }

    [Fact]
    public void WhoeverLostHisLineAsHisFriendsBeganIsLedToThem()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Touch(friend, "Ready");
        Touch(owner, "Start");
        CloseMessage(owner, "چند جا خالی مانده");
        Town.Until(() => Seated(friend).Length == 8);
        Town.Network.Cut(friend);
        Town.Clock.Run(7);
        Touch(owner, "Start");
        Town.Clock.Run(5);
        Town.Network.Restore(friend);
        CloseMessage(friend, "از میز دور افتادی");
        Town.Until(() => Reads(friend, "میزت هنوز منتظر توست"), 20);
        Answer(friend, "برمی‌گردم سر میز");
        Town.Until(() => IsInMatch(friend), 20);
        Assert.Single(Town.Servers);
    }

    [Fact]
    public void FriendsMeetAgainAfterTheServicesHaveRestarted()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Town.Until(() => Seated(owner).Length == 2 && Seated(friend).Length == 2);
        Town.Network.Cut(Town.Balancer);
        Town.Until(() => List(owner).IsVisible && List(friend).IsVisible, 60);
        Town.Network.Restore(Town.Balancer);
        foreach (var phone in (GameProcess[])[owner, friend]) CloseMessage(phone, "از میز دور افتادی");
        // Only the owner is asked to open it again.
        Town.Until(() => Reads(friend, "مهسا هنوز میز را نچیده") && Reads(owner, "اولین میز را تو بچین"), 20);
        // The first table had no password that his phone could know.
        LayTable(owner, "گل");
        Touch(friend, "Join table");
        GivePassword(friend, "گل");
        Town.Until(() => Seated(owner).Length == 2);
    }

    [Fact]
    public void AnInvitationDoesntPullAPlayerOutOfAStartingMatch()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var player = Phone("بابک", House.Friend("بابک"));
        Town.ServersStartLate = true;
        Press(player, "Play");
        Town.Until(() => player.Scenes.Find<MasterWorkerMatchMakeHud>()!.IsMatchStarting, 40);
        var table = owner.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.LobbyId);
        player.Do(() => player.Scenes.Find<MasterWorkerCustomMatchHud>()!.AutoJoinLobby(table, "", "Classic"));
        Town.Clock.Run(3);
        Assert.Single(Seated(owner));
        Town.Clock.Add(Town.Servers.Single());
        Town.Until(() => IsInMatch(player), 20);
        Assert.Empty(Town.Errors);
    }

    /// <summary>The owner knows that regulars take free seats, but there was none when she started.</summary>
    [Fact]
    public void AFriendWhoLeavesAtTheLastMomentIsNotReplacedUnasked()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Touch(friend, "Ready");
        Touch(owner, "Start");
        CloseMessage(owner, "چند جا خالی مانده");
        var table = owner.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.LobbyId);
        friend.Do(() => MasterJobManager.DoJob(new MasterJobLeaveLobby(accounts["بابک"].Id, table)).Detach(this));
        Town.Clock.Run(.03);
        Assert.Equal(8, Seated(owner).Length);
        owner.Do(() => Room(owner).buttonPlay.Press());
        CloseMessage(owner, "چند جا خالی مانده");
        Assert.Empty(Town.Servers);
    }

    /// <summary>Several friends at a table can call the same player, who accepts the first invitation and reads the next one there.</summary>
    [Fact]
    public void WhoeverIsCalledToHisOwnTableStaysSeated()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Touch(friend, "Ready");
        Town.Until(() => Room(owner).buttonPlay.Interactable);
        var table = owner.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.LobbyId);
        friend.Do(() => friend.Scenes.Find<MasterWorkerCustomMatchHud>()!.AutoJoinLobby(table, "", "Classic"));
        Town.Clock.Run(3);
        Assert.False(Reads(owner, "بلند شد"));
        Assert.True(Room(owner).buttonPlay.Interactable);
    }

    [Fact]
    public void WhoeverSitsDownInAnotherWindowIsOnlyToldSoInTheFirst()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        var other = Phone("بابک", accounts["بابک"]);
        Press(other, "Friends");
        Touch(other, "Join table");
        CloseMessage(friend, "از پنجره‌ی دیگری آمدی");
        Town.Clock.Run(1);
        Assert.False(Reads(friend, "از میز دور افتادی"));
        Assert.Equal(2, Seated(owner).Length);
    }

    [Fact]
    public void AnInvitationWorksAfterAStartingMatchWasLost()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var friend = Friend("بابک");
        Touch(friend, "Join table");
        Touch(friend, "Ready");
        Town.ServersStartLate = true;
        Touch(owner, "Start");
        CloseMessage(owner, "چند جا خالی مانده");
        Touch(owner, "Start");
        Town.Until(() => friend.Scenes.Find<MasterWorkerMatchMakeHud>()!.IsMatchStarting, 40);
        Town.Network.Cut(Town.Balancer);
        Town.Until(() => List(owner).IsVisible && List(friend).IsVisible, 60);
        Town.Network.Restore(Town.Balancer);
        foreach (var phone in (GameProcess[])[owner, friend]) CloseMessage(phone, "از میز دور افتادی");
        LayTable(owner);
        var table = owner.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.LobbyId);
        friend.Do(() => friend.Scenes.Find<MasterWorkerCustomMatchHud>()!.AutoJoinLobby(table, "", "Classic"));
        Town.Until(() => Seated(owner).Length == 2);
    }

    [Fact]
    public void ANewOwnerCanKickTheFormerOne()
    {
        var owner = Friend("مهسا");
        LayTable(owner);
        var heir = Friend("بابک");
        Touch(heir, "Join table");
        Town.Until(() => Seated(heir).Length == 2);
        // A guest leaves the table without a question; the owner is asked.
        Touch(heir, "Back");
        Town.Until(() => List(heir).IsVisible && Seated(owner).Length == 1);
        // The list no longer counts him.
        Town.Until(() => Reads(heir, "1 از 10"));
        // An invitation that arrives while he is joining another table isn't forgotten.
        var table = owner.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.LobbyId);
        heir.Do(() =>
        {
            foreach (var id in (string[])["gone", table]) heir.Scenes.Find<MasterWorkerCustomMatchHud>()!.AutoJoinLobby(id, "", "Classic");
        });
        Town.Until(() => Room(heir).IsVisible && Seated(owner).Length == 2);
        Touch(owner, "Back");
        Answer(owner, "می‌مانم");
        var (first, second) = (Seated(owner)[0], Seated(owner)[1]);
        Touch(owner, second);
        Answer(owner, "دستیارش کن");
        Touch(owner, second);
        Answer(owner, "میز را به او بسپار");
        Answer(owner, "می‌سپارم");
        Town.Until(() => Room(heir).buttonPlay.Active && !Room(owner).buttonPlay.Active);
        Touch(heir, first);
        Answer(heir, "دیگر راهش نده");
        Town.Until(() => Seated(heir).Length == 1 && List(owner).IsVisible);
        CloseMessage(owner, "از سر این میز بلندت کردند");
        Touch(owner, "Join table");
        CloseMessage(owner, "سر این میز راهت نمی‌دهند");
        Touch(heir, "Table menu");
        Answer(heir, "راه‌ندادنی‌ها");
        Touch(heir, $"Let in {first}");
        Town.Until(() => Reads(heir, "هنوز کسی این‌جا نیست."));
        Touch(heir, "Close ignored");
        Touch(owner, "Join table");
        Town.Until(() => Seated(heir).Length == 2);

        // The server of their match fails, and both see the list again.
        Touch(owner, "Ready");
        Touch(heir, "Start");
        CloseMessage(heir, "چند جا خالی مانده");
        Town.ServersFail = true;
        Touch(heir, "Start");
        foreach (var phone in (GameProcess[])[owner, heir]) CloseMessage(phone, "میزتان به هم خورد");
        Assert.True(List(owner).IsVisible && List(heir).IsVisible);
    }

    /// <summary>The host wasn't there, and the table is gone when he decides.</summary>
    [Fact]
    public void TheHostReadsWhatWasReportedAtATable()
    {
        var owner = Friend("مهسا");
        Touch(owner, "New table");
        owner.Do(() => Find<NewTableSheet>(owner).inputFieldCreateLobbyName.Text = "میز دروغ‌گوها");
        Touch(owner, "Create table");
        Town.Until(() => Seated(owner).Length == 1);
        Say("کسی نشنید");
        var friend = Friend("بابک");
        House.Play("old", [accounts["بابک"]]);
        Report("میز دروغ‌گوها", "اسم میزش زشت است؟");
        Touch(friend, "Join table");
        Town.Until(() => Seated(owner).Length == 2);
        Say("ای دروغ‌گو");
        Report(accounts["مهسا"].Id, "حرف زشتی زد؟");
        var page = House.Complaints(HostKey);
        Assert.Equal((true, true, false), (page.Contains("میز دروغ‌گوها"), page.Contains("ای دروغ‌گو"), page.Contains("کسی نشنید")));

        void Say(string text)
        {
            owner.Do(() => Room(owner).inputFieldMessage.Text = text);
            Touch(owner, "Say");
            Town.Clock.Run(1);
        }

        void Report(string what, string question)
        {
            Touch(friend, what);
            Answer(friend, "گزارش بده");
            Town.Until(() => Reads(friend, question));
            Answer(friend, "گزارش بده");
            CloseMessage(friend, "گزارشت رسید");
        }
    }

    [Fact]
    public void AGroupCanReserveATable()
    {
        var owner = Friend("مهسا");
        var mine = accounts["مهسا"];
        mine.Get("ClaimGiftCode", ("gift_code", "گنج"));
        mine.Unpack();
        var group = $"{mine.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "True"))["group_id"]}";
        Touch(owner, "New table");
        ForGroup();
        Touch(owner, "Create table");
        CloseMessage(owner, "گروهت هنوز جوان است");
        for (var level = 1; level < 3; level++) mine.Get("RequestToUpgradeGroup", ("group_id", group), ("group_level", level));
        ForGroup();
        Touch(owner, "Create table");
        Town.Until(() => Seated(owner).Length == 1);

        var friend = Friend("بابک");
        Touch(friend, "Join table");
        CloseMessage(friend, "این میز مال گروه دیگری است");
        accounts["بابک"].Get("GroupRequest", ("request", "Join"), ("group_id", group), ("target_unique_id", ""));
        Touch(friend, "Join table");
        Town.Until(() => Seated(owner).Length == 2);
        Assert.Equal(2, Room(owner).Seats.Count(static seat => seat.Below<Button>().Any(static button => button.Name == "His groups")));
        Assert.Empty(Town.Errors);

        void ForGroup()
        {
            var toggle = Find<NewTableSheet>(owner).toggleCreateLobbyHaveGroupLimit;
            Town.Until(() => toggle.IsActive);
            owner.Do(() => toggle.IsOn = true);
        }
    }

    /// <summary>The group gets old enough only when its founder already sits. A friend who inherits the table isn't in the group.</summary>
    [Fact]
    public void ATableCanBeReservedAfterwardsAndPassedOn()
    {
        var (owner, friend) = (Friend("مهسا"), Friend("بابک"));
        LayTable(owner);
        Touch(friend, "Join table");
        Town.Until(() => Seated(owner).Length == 2);
        var mine = accounts["مهسا"];
        mine.Get("ClaimGiftCode", ("gift_code", "گنج"));
        mine.Unpack();
        var group = $"{mine.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "True"))["group_id"]}";
        for (var level = 1; level < 3; level++) mine.Get("RequestToUpgradeGroup", ("group_id", group), ("group_level", level));
        Touch(owner, "Table menu");
        Answer(owner, "چه کسی بیاید؟");
        var toggle = Find<JoinModeSheet>(owner).toggleCreateLobbyHaveGroupLimitInLobby;
        Town.Until(() => toggle is { IsActive: true, Interactable: true });
        owner.Do(() => toggle.IsOn = true);
        Touch(owner, "Change join mode");
        var stranger = Friend("سارا");
        Touch(stranger, "Join table");
        CloseMessage(stranger, "این میز مال گروه دیگری است");

        Touch(owner, "Back");
        Answer(owner, "می‌روم");
        Town.Until(() => Seated(friend).Length == 1);
        Touch(friend, "Table deck");
        friend.Do(() => Find<DeckChangeSheet>(friend).Choice.Choose("Sniper", "تک‌تیرانداز ۴ نفره"));
        Touch(friend, "Change deck");
        Town.Until(() => Room(friend).deck.Below<Label>().Any(static label => label.Text == "تک‌تیرانداز ۴ نفره"));
        Assert.Empty(Town.Errors);
    }
}
