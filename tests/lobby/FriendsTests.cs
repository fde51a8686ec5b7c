using Tarnwick.Lobby;
using Tarnwick.Tests.Services;

namespace Tarnwick.Tests.Lobby;

/// <summary>Players find each other, write, meet at a table and part again, all by touching and reading.</summary>
public sealed class FriendsTests : IDisposable
{
    readonly SocialTown town = new();

    public void Dispose() => town.Dispose();

    (SocialPhone, SocialPhone) Friends()
    {
        var (a, b) = (town.Phone("مهسا"), town.Phone("بابک"));
        a.Guest.Get("FriendRequest", ("request", "Add"), ("target_unique_id", b.Guest.Id));
        b.Guest.Get("FriendRequest", ("request", "Accept"), ("target_unique_id", a.Guest.Id));
        town.Until(() => SeesOnline(a, b) && SeesOnline(b, a));
        return (a, b);
    }

    static bool SeesOnline(SocialPhone one, SocialPhone other) =>
        one.Client.Friends.GetValueOrDefault(other.Guest.Id) is { Relation: EnumFriendStatus.Friend, Online: true };

    [Fact]
    public void TwoPlayersBecomeFriendsAndWrite()
    {
        var (a, b) = (town.Phone("مهسا"), town.Phone("بابک"));
        a.Tap("Social");
        a.Tap("Add friend");
        // Who types at once writes the code.
        Assert.Equal("Friend code", Assert.IsType<TextInput>(a.Process.The<Input>().Focus).Name);
        // A name isn't a friend code, and the player is told so.
        a.Type("Friend code", "بابک");
        a.Tap("Find");
        town.Until(() => a.ShowsText("کد این شکلی نیست"));
        a.ClosePopup();
        // With Eastern Arabic digits, as Persian keyboards type them.
        a.Type("Friend code", string.Concat(b.Guest.Id.ToLowerInvariant().Select(static c => char.IsDigit(c) ? (char)('۰' + c - '0') : c)));
        a.Tap("Find");
        a.Tap("Relation");
        a.Answer("دوست شویم");
        town.Until(() => b.Client.Notices.Count == 1);
        b.Tap("Social");
        b.Tap("News");
        b.Tap("Yes", "مهسا");
        town.Until(() => SeesOnline(a, b) && SeesOnline(b, a));
        a.Tap("Close profile");

        town.Until(() => a.ShowsText("تازه با تو دوست شده"));
        a.TapLine("بابک");
        Assert.Same(a.Seen<ChatPage>()[^1].inputField, a.Process.The<Input>().Focus);
        town.Until(() => a.Client.Notices.Count == 0);
        // A message that is too long stays in the input.
        a.Write(new string('آ', 501));
        town.Until(() => a.ShowsText("پیامت جا نشد"));
        a.ClosePopup();
        Assert.Equal(501, a.Seen<ChatPage>()[^1].inputField.Text.Length);
        a.Write("چای؟");
        b.Tap("Friends");
        town.Until(() => b.ShowsText("1 پیام تازه"));
        b.TapLine("مهسا");
        town.Until(() => b.ShowsText("چای؟"));
        b.Write("آمدم");
        town.Until(() => a.ShowsText("آمدم"));
        Assert.Equal((1, 1), (a.Count("چای؟"), b.Count("چای؟")));
        town.Until(() => b.Client.Notices.Count == 0);
        Assert.Empty(town.Errors);
    }

    /// <summary>The player finds his requests and the players whom he has blocked even if no request waits for his own answer.</summary>
    [Fact]
    public void ARequestIsWithdrawnAndABlockedPlayerUnblocked()
    {
        var (a, b, c) = (town.Phone("مهسا"), town.Member("بابک"), town.Member("نگار"));
        a.Guest.Get("FriendRequest", ("request", "Add"), ("target_unique_id", b.Id));
        a.Guest.Get("FriendRequest", ("request", "Block"), ("target_unique_id", c.Id));
        a.Tap("Social");
        a.Tap("Requests");
        a.Tap("Tool", "بابک");
        a.Tap("Kept away");
        a.Tap("Yes", "نگار");
        town.Until(() => a.Client.Friends.Count == 0);
        c.Get("FriendRequest", ("request", "Add"), ("target_unique_id", a.Guest.Id));
        a.Tap("Came");
        a.Tap("Yes", "نگار");
        town.Until(() => a.Client.Friends.GetValueOrDefault(c.Id) is { Relation: EnumFriendStatus.Friend });
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void RequestsMissedWhileOfflineAppearInTheMenu()
    {
        var (a, b) = (town.Phone("مهسا"), town.Member("بابک"));
        town.Network.Cut(a.Process);
        town.Until(() => !a.Client.IsConnected, 15);
        b.Get("FriendRequest", ("request", "Add"), ("target_unique_id", a.Guest.Id));
        town.Network.Restore(a.Process);
        town.Until(() => a.Seen<MenuButton>().First(static way => way.Name == "Social").Below<Badge>().Any(static badge => badge.IsActive), 40);
    }

    [Fact]
    public void CompletingTheProfileOpensTheFriendsPageAtOnce()
    {
        var newcomer = town.Newcomer("نازنین");
        newcomer.Tap("Social");
        CompleteProfile(newcomer);
        town.Until(() => newcomer.Client.IsConnected && newcomer.ShowsText("هنوز کسی سر میزت نیست"));
        Assert.Empty(town.Errors);
    }

    /// <summary>After a good match, a new player has no other way to befriend somebody who sat with him.</summary>
    [Fact]
    public void ANewPlayerCanBefriendSomebodyFromHisProfile()
    {
        var (newcomer, other) = (town.Newcomer("نازنین"), town.Phone("بابک"));
        newcomer.Process.Do(() => OtherPlayer.ShowProfile(other.Guest.Id).Detach("test"));
        newcomer.Tap("Relation");
        newcomer.Answer("دوست شویم");
        CompleteProfile(newcomer);
        town.Until(() => other.Client.Notices.Count == 1);
        Assert.Empty(town.Errors);
    }

    void CompleteProfile(SocialPhone newcomer)
    {
        town.Until(() => newcomer.Seen<TextInput>().Any(static input => input.Name == "Phone number"));
        newcomer.Type("Phone number", "09127654321");
        newcomer.Tap("Send code");
        town.Until(() => newcomer.Seen<TextInput>().Any(static input => input.Name == "Code"));
        newcomer.Type("Code", town.Books.Code);
        newcomer.Tap("Confirm code");
        town.Until(() => newcomer.Seen<DropDown>().Count > 0);
        newcomer.Process.Do(() =>
        {
            foreach (var part in (string[])["Day", "Month", "Year"]) newcomer.Seen<DropDown>().First(list => list.Name == part).Value = 5;
        });
        newcomer.Tap("Confirm birthday");
    }

    [Fact]
    public void MissedMessagesArriveOnceAndInOrderAfterAnInterruption()
    {
        var (a, b) = Friends();
        foreach (var (one, other) in new[] { (a, "بابک"), (b, "مهسا") })
        {
            one.Tap("Social");
            one.TapLine(other);
        }
        a.Write("یک");
        town.Until(() => b.ShowsText("یک"));

        town.Network.Cut(b.Process);
        town.Until(() => !b.Client.IsConnected, 15);
        var channel = $"{a.Guest.Get("JoinChannel", ("kind", 2), ("target", b.Guest.Id))["channel_id"]}";
        // More than one page of history; its first lines are loaded by scrolling.
        for (var i = 0; i < 40; i++)
        {
            a.Guest.Get("WriteMessage", ("channel_id", channel), ("text", $"گم {i}."));
            town.Pass(1);
        }
        Assert.False(b.ShowsText("گم"));
        town.Network.Restore(b.Process);
        // The others don't wait for the missing player.
        for (var i = 40; i < 80; i++)
        {
            a.Guest.Get("WriteMessage", ("channel_id", channel), ("text", $"گم {i}."));
            town.Pass(1);
            town.Clock.Run(.25);
        }
        town.Until(() => b.ShowsText("گم 79."), 40);
        b.Write("همه را خواندم");
        town.Until(() => a.ShowsText("همه را خواندم"));
        town.Until(() =>
        {
            b.Process.Do(() => Chat(b).Messages.NormalisedPosition = 1);
            return Chat(b).Messages.Count == 82;
        });
        Assert.Equal(
            ["یک", .. Enumerable.Range(0, 80).Select(static i => $"گم {i}."), "همه را خواندم"],
            Enumerable.Range(0, 82).Select(i => Chat(b).Messages[i].Text));
        Assert.Empty(town.Errors);
    }

    /// <summary>The line is back, but the first requests after that are lost.</summary>
    [Theory, InlineData("JoinChannel"), InlineData("GetMessages")]
    public void AnOpenChatIsJoinedAgainUntilThatSucceeds(string lost)
    {
        var (a, b) = Friends();
        foreach (var (one, other) in new[] { (a, "بابک"), (b, "مهسا") })
        {
            one.Tap("Social");
            one.TapLine(other);
        }
        a.Write("سیب");
        town.Until(() => b.ShowsText("سیب"));
        var api = "";
        b.Process.Do(() => api = DataBaseManager.Urls.BaseUrl);
        using var line = new LossyLine(api) { Loses = lost };
        b.Process.Do(() => DataBaseManager.SetUrl(line.Address));
        town.Network.Cut(b.Process);
        town.Until(() => !b.Client.IsConnected, 15);
        a.Write("انار");
        town.Network.Restore(b.Process);
        town.Until(() => line.Lost > 0, 40);
        line.Loses = "";
        town.Until(() => b.ShowsText("انار"), 20);
        a.Write("هلو");
        town.Until(() => b.ShowsText("هلو"));
        b.Write("گیلاس");
        town.Until(() => a.ShowsText("گیلاس"));
    }

    /// <summary>Whoever has two phones reads on with one when the other leaves the chat, or is switched off.</summary>
    [Fact]
    public void AChatLeftOnOnePhoneStaysOpenOnTheOther()
    {
        var (a, b) = Friends();
        b.Tap("Social");
        b.TapLine("مهسا");
        town.Until(() => b.Seen<ChatPage>().Count > 0 && b.ShowsText("یک سلام"));
        var channel = $"{a.Guest.Get("JoinChannel", ("kind", 2), ("target", b.Guest.Id))["channel_id"]}";
        foreach (var (word, leave) in new (string, Action)[]
        {
            ("سیب", () => b.Guest.Get("LeaveChannel", ("channel_id", channel))),
            ("انار", () =>
            {
                town.Books.Backend.PhoneConnected(b.Guest.Id);
                town.Books.Backend.PhoneDisconnected(b.Guest.Id);
            }),
        })
        {
            leave();
            town.Clock.Run(1);
            a.Guest.Get("WriteMessage", ("channel_id", channel), ("text", word));
            town.Until(() => b.ShowsText(word));
        }
        Assert.Empty(b.Client.Notices);
        Assert.Empty(town.Errors);
    }

    static ChatPage Chat(SocialPhone phone) => phone.Seen<ChatPage>()[^1];

    [Fact]
    public void AnInvitedFriendJoinsWithoutThePassword()
    {
        var (a, b) = Friends();
        a.Tap("Friends");
        a.CloseExplanations();
        a.Tap("New table");
        a.Process.Do(() =>
        {
            var sheet = a.Seen<NewTableSheet>()[0];
            sheet.toggleCreateLobbyHavePassword.IsOn = true;
            sheet.inputFieldCreateLobbyName.Text = "میز ما";
            sheet.inputFieldCreateLobbyPassword.Text = "گل";
        });
        a.Tap("Create table");
        town.Until(() => b.Client.Friends[a.Guest.Id] is { Status: Friend.AtTable, Details: "میز ما" });
        // In a match he would hear nothing of it.
        foreach (var place in new[] { Friend.InMatch, Friend.Here })
        {
            b.Process.Do(() => b.Client.UpdateStatus(place));
            town.Until(() => a.Client.Friends[b.Guest.Id].Status == place);
            a.Tap("Table menu");
            a.Answer("دوستانت را صدا کن");
            a.TapLine("بابک");
            Assert.Equal(place == Friend.Here, a.Seen<Button>().Single(static button => button.Name == "Invite").Interactable);
            a.Tap("Close picker");
        }
        a.Tap("Table menu");
        a.Answer("دوستانت را صدا کن");
        a.TapLine("بابک");
        a.Tap("Invite");
        // The invited friend looks at the deck first.
        b.Answer("چه بازی می‌کنید؟");
        town.Until(() => b.ShowsText("کلاسیک ۸ نفره") && b.ShowsText("زره‌پوش"));
        b.Tap("Accept invitation");
        town.Until(() => a.Client.Friends[b.Guest.Id] is { Status: Friend.AtTable, Details: "میز ما" });
        town.Until(() => a.ShowsText("بابک نشست."));
        // Even when the pause between two invitations is over, a friend who already sits at the table isn't invited.
        a.Tap("Table menu");
        a.Answer("دوستانت را صدا کن");
        town.Until(() => a.ShowsText("تازه دعوت شد"));
        town.Until(() => !a.ShowsText("تازه دعوت شد"), 31);
        a.TapLine("بابک");
        a.Tap("Invite");
        town.Clock.Run(2);
        Assert.DoesNotContain(b.Seen<Button>(), static button => button.Text == "چه بازی می‌کنید؟");
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void AnInvitationLeadsOutOfTheWardrobe()
    {
        var (a, b) = Friends();
        a.Tap("Friends");
        a.CloseExplanations();
        a.Tap("New table");
        a.Tap("Create table");
        b.CloseExplanations();
        b.Tap("Figure");
        town.Until(() => b.Seen<Button>().Any(static button => button.Name == "Save"));
        a.Tap("Table menu");
        a.Answer("دوستانت را صدا کن");
        a.TapLine("بابک");
        a.Tap("Invite");
        b.Answer("چه بازی می‌کنید؟");
        b.Tap("Accept invitation");
        b.Tap("Ready");
        town.Until(() => b.Seen<Button>().Any(static button => button.Name == "Not ready"));
        Assert.Empty(town.Errors);
    }

    /// <summary>The table has opened above a profile that he was just reading.</summary>
    [Fact]
    public void ProfilesOpenAtTheTableOfAnInvitation()
    {
        var (a, b) = Friends();
        a.Tap("Friends");
        a.CloseExplanations();
        a.Tap("New table");
        a.Tap("Create table");
        b.CloseExplanations();
        b.Tap("Social");
        b.TapLine("مهسا");
        b.Tap("Chat head");
        town.Until(() => b.Seen<UiContentProfileHistory>().Count == 1);
        a.Tap("Table menu");
        a.Answer("دوستانت را صدا کن");
        a.TapLine("بابک");
        a.Tap("Invite");
        b.Answer("آمدم");
        b.Tap(a.Guest.Id);
        b.Answer("نمایه‌اش");
        town.Clock.Run(1);
        b.Tap("Close profile");
        town.Until(() => b.Seen<UiContentProfileHistory>().Count == 0);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void PlayersCanBecomeFriendsAfterAMatch()
    {
        var (a, b) = (town.Phone("مهسا"), town.Phone("بابک"));
        foreach (var phone in new[] { a, b })
        {
            phone.Tap("Friends");
            phone.CloseExplanations();
        }
        a.Tap("New table");
        a.Tap("Create table");
        b.Tap("Refresh tables");
        b.Tap("Join table");
        b.Tap("Ready");
        town.Clock.Run(1);
        a.Tap("Start");
        // Regulars can take the free seats.
        town.Until(() => a.ShowsText("چند جا خالی مانده"));
        town.Clock.Run(1);
        a.Process.Do(() => a.Process.The<Input>().Tap(new(5, 5)));
        town.Until(() => !a.ShowsText("چند جا خالی مانده"));
        a.Tap("Start");
        town.Until(() => SocialTown.IsInMatch(a) && SocialTown.IsInMatch(b), 60);
        town.Clock.Run(2);
        a.Process.Do(() => OtherPlayer.ShowProfile(b.Guest.Id).Detach("test"));
        a.Tap("Relation");
        a.Answer("دوست شویم");
        town.Until(() => b.Client.Notices.Count == 1);
        b.Process.Do(() => OtherPlayer.ShowProfile(a.Guest.Id).Detach("test"));
        b.Tap("Relation");
        b.Answer("دوست شویم");
        town.Until(() => SeesOnline(a, b) && SeesOnline(b, a));
        Assert.Equal(Friend.InMatch, a.Client.Friends[b.Guest.Id].Status);
        Assert.Empty(town.Errors);
    }

    (SocialPhone, SocialPhone) FriendsAndAThird()
    {
        var (a, b) = Friends();
        var c = town.Member("نگار");
        c.Get("FriendRequest", ("request", "Add"), ("target_unique_id", a.Guest.Id));
        a.Guest.Get("FriendRequest", ("request", "Accept"), ("target_unique_id", c.Id));
        return (a, b);
    }

    /// <summary>In a wide window, chats open beside the list.</summary>
    [Fact]
    public void TheArrowAboveTheListOfFriendsLeadsHome()
    {
        var (a, _) = FriendsAndAThird();
        a.Process.Do(() => a.Process.The<Screen>().Resize(new(1280, 800)));
        a.Tap("Social");
        foreach (var name in new[] { "بابک", "نگار" }) a.TapLine(name);
        Assert.Equal(3, a.Seen<LobbyWindow>().Count);
        a.Process.Do(() => a.Process.The<Input>().TapOn(a.Seen<SocialWindow>()[0].Back));
        town.Clock.Run(1);
        Assert.Empty(a.Seen<LobbyWindow>());
        Assert.Empty(town.Errors);
    }

    /// <summary>The player may have left one at the bottom of the screen.</summary>
    [Theory, InlineData(-200), InlineData(5000)]
    public void MinimisedChatsDoNotCoverEachOther(float height)
    {
        var (a, b) = FriendsAndAThird();
        a.Process.Do(() => a.Process.The<Preferences>().Set("Y-Social_Last_Pos", height));
        a.Tap("Social");
        foreach (var name in new[] { "بابک", "نگار" })
        {
            a.TapLine(name);
            a.Tap("Minimise");
        }
        a.Tap($"Head {b.Guest.Id}");
        a.Tap("Minimise");
        town.Clock.Run(.5);
        Assert.Equal(2, a.Seen<UiContentMinimizedChat>().Select(static head => head.Offset).Distinct().Count());
    }

    [Fact]
    public void AMinimisedChatStaysAtTheSideWhenTheWindowChanges()
    {
        var (a, _) = Friends();
        a.Process.Do(() => a.Process.The<Screen>().Resize(new(1280, 800)));
        a.Tap("Social");
        a.TapLine("بابک");
        a.Tap("Minimise");
        foreach (var size in (System.Numerics.Vector2[])[new(450, 1000), new(1280, 800)])
        {
            a.Process.Do(() => a.Process.The<Screen>().Resize(size));
            town.Clock.Run(.5);
            a.Process.Do(() =>
            {
                var head = a.Seen<UiContentMinimizedChat>()[0];
                Assert.InRange(head.Canvas!.Room.X / 2 - Math.Abs(head.Offset.X), UiContentMinimizedChat.Width / 2, UiContentMinimizedChat.Width);
            });
        }
    }

    [Fact]
    public void APlayerDisappearsAfterHidingUnfriendingOrBlocking()
    {
        var (a, b) = Friends();
        a.Tap("Social");
        a.Tap("Visibility");
        town.Until(() => !SeesOnline(b, a));
        a.Tap("Visibility");
        town.Until(() => SeesOnline(b, a));

        // A minimised chat shows new messages, and opens again where it was.
        a.TapLine("بابک");
        a.Tap("Minimise");
        b.Tap("Social");
        b.TapLine("مهسا");
        b.Write("هستی؟");
        town.Until(() => a.Seen<UiContentMinimizedChat>() is [var head] && head.Below<Label>().Any(static label => label.Text == "1"));
        a.Tap($"Head {b.Guest.Id}");
        town.Until(() => a.ShowsText("هستی؟") && a.Seen<UiContentMinimizedChat>().Count == 0);

        a.Tap("Chat options");
        a.Answer("دیگر راهش نده");
        a.Answer("راهش نده");
        town.Until(() => a.Seen<UiContentDirectChat>().Count + b.Seen<UiContentDirectChat>().Count == 0);
        Assert.False(b.Client.Friends.ContainsKey(a.Guest.Id));
        Assert.Equal(EnumFriendStatus.Banned, a.Client.Friends[b.Guest.Id].Relation);
        Assert.Empty(town.Errors);
    }
}
