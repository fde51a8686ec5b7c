using Tarnwick.Lobby;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Services;

/// <summary>From the start of the program to the lobby.</summary>
public sealed class DoorTests
{
    [Fact]
    public void AGuestSignsUpWithThreeTouchesAndIsRemembered()
    {
        using var door = new Doorstep();
        door.Tap("Guest");
        // Long enough for the phone's request key to expire.
        door.House.Now = door.House.Now.AddMinutes(11);
        door.Tap("Female");
        // The second touch of a double one doesn't answer the question that has appeared there.
        door.Phone.Do(() => door.Phone.The<Input>().TapOn(door.Find("Up to 16")!));
        door.Tap("Older");
        door.Until(() => door.Scene == LobbyScene.Name);
        var (id, name) = door.Me;
        Assert.StartsWith("مهمان ", name);
        Assert.True(door.House.Backend.Knows(id, door.Phone.The<Device>().Id, out var account));
        Assert.Equal((name, 1), (account!.DisplayName, account.AgeGroup));

        // At the next start the player is asked nothing.
        var asked = false;
        door.Phone.Do(() => door.Phone.Scenes.Load(RestarterScene.Name).Detach("test"));
        door.Until(() => door.Scene == LoginScene.Name);
        door.Until(() =>
        {
            asked |= door.Phone.Scenes.Find<Door>() is { IsVisible: true };
            return door.Scene == LobbyScene.Name;
        });
        Assert.False(asked);
        Assert.Equal((id, name), door.Me);
        Assert.Empty(door.Errors);
    }

    [Fact]
    public void ATakenNameIsExplainedAndAFreeOneOffered()
    {
        using var door = new Doorstep();
        door.House.Guest("نگار");
        door.Tap("Own name");
        // Who types at once writes his name, and presses no shortcuts.
        Assert.Equal("Display name", Assert.IsType<TextInput>(door.Phone.The<Input>().Focus).Name);
        door.Type("Display name", "نگار");
        door.Tap("Female");
        door.Phone.Do(() => door.Seen<DropDown>().First(static list => list.Name == "Age").Value = 2);
        Assert.False(door.Find("Create account")!.Interactable);
        door.Phone.Do(() => door.Seen<Toggle>().First(static toggle => toggle.Name == "Policy").IsOn = true);
        door.Tap("Create account");
        door.Until(() => door.Reads("این اسم سر میز دیگری است"));
        door.ClosePopup();
        door.Tap("Suggestion");
        door.Tap("Create account");
        door.Until(() => door.Scene == LobbyScene.Name);
        Assert.StartsWith("نگار", door.Me.Name);
        Assert.NotEqual("نگار", door.Me.Name);
        Assert.Empty(door.Errors);
    }

    [Theory]
    [InlineData("the number of the phone's account", true, "Come back", "Send code to me")]
    [InlineData("a number, from a new phone", false, "Sign in", "By number")]
    [InlineData("Google", false, "Sign in", "By Google")]
    [InlineData("Google alone", false, "Sign in", "By Google")]
    public void AnAccountCanBeRecoveredBy(string way, bool isOwnPhone, params string[] touches)
    {
        using var door = new Doorstep(device: isOwnPhone ? "device of نگار" : null);
        var owner = door.House.Guest("نگار");
        if (way != "Google alone")
        {
            var bound = owner.Get("RequestToAuthenticateDevice", ("phone_number", "09121234567"));
            owner.Get("CompleteDeviceAuth", ("request_token", bound["request_token"]!), ("code", door.House.Code));
        }
        if (touches[^1] == "By Google") owner.Get("RequestToAuthenticateDeviceWithGoogle", ("access_token", door.ProveGoogle()));
        door.House.Now = door.House.Now.AddMinutes(3);

        foreach (var button in touches) door.Tap(button);
        if (touches[^1] == "By number")
        {
            door.Type("Phone number", "۰۹۱۲۱۲۳۴۵۶۷");
            door.Tap("Send code");
        }
        if (touches[^1] != "By Google")
        {
            door.Until(() => door.Find("Confirm code") is not null);
            door.Type("Code", "00000");
            door.Tap("Confirm code");
            door.Until(() => door.Reads("این کد درست نیست."));
            door.Type("Code", door.House.Code);
            door.Tap("Confirm code");
        }
        // Players who have given a phone number also need a birthday before they play, now or later.
        if (isOwnPhone) door.TellBirthday();
        else if (way != "Google alone") door.Tap("Birthday later");
        door.Until(() => door.Scene == LobbyScene.Name);
        Assert.Equal(isOwnPhone ? "1390-5-5" : "", $"{owner.Get("GetProfile")["profile"]!["display_profile"]!["birth_date"]}");
        Assert.Equal((owner.Id, "نگار"), door.Me);
        Assert.Empty(door.Errors);

        // At the next start the player is asked nothing.
        door.Phone.Do(() => door.Phone.Scenes.Load(RestarterScene.Name).Detach("test"));
        door.Until(() => door.Scene == LoginScene.Name);
        door.Until(() => door.Scene == LobbyScene.Name);
        Assert.Equal((owner.Id, "نگار"), door.Me);
        Assert.Empty(door.Errors);
    }

    /// <summary>Although no number gets two codes within two minutes.</summary>
    [Fact]
    public void APlayerCanReturnToThePageForHisCode()
    {
        using var door = new Doorstep();
        var owner = door.House.Friend("نگار");
        door.House.Friend("بابک");
        door.House.Now = door.House.Now.AddMinutes(3);
        foreach (var button in (string[])["Sign in", "By number"]) door.Tap(button);
        AskFor("09121111001");
        var code = door.House.Code;
        door.Type("Code", "00000");
        door.Tap("Confirm code");
        door.Until(() => door.Reads("این کد درست نیست."));

        door.Tap("Other number");
        AskFor("09121111002");
        Assert.NotEqual(code, door.House.Code);
        Assert.False(door.Reads("این کد درست نیست."));
        Assert.Equal("", door.Seen<TextInput>().First(static input => input.Name == "Code").Text);

        door.Tap("Other number");
        AskFor("09121111001");
        door.Type("Code", code);
        door.Tap("Confirm code");
        door.Until(() => door.Scene == LobbyScene.Name);
        Assert.Equal(owner.Id, door.Me.Id);
        Assert.Empty(door.Errors);

        void AskFor(string number)
        {
            door.Until(() => door.Find("Send code") is not null);
            door.Type("Phone number", number);
            door.Tap("Send code");
            door.Until(() => door.Find("Confirm code") is not null);
        }
    }

    /// <param name="isNew">Whether the phone has had a key for each place from the start. Older versions had one for all.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void AnEveningAtAFriendsHouseDoesntSignThePlayerOutAtHome(bool isNew)
    {
        using var friends = new Doorstep();
        using var door = new Doorstep(device: "device of نگار", before: static phone => phone.Use(new OriginAddress("127.0.0.1", 1, IsOwn: true)));
        var owner = door.House.Friend("نگار");
        door.House.Now = door.House.Now.AddMinutes(3);
        foreach (var button in (string[])["Come back", "Send code to me"]) door.Tap(button);
        door.Until(() => door.Find("Confirm code") is not null);
        door.Type("Code", door.House.Code);
        door.Tap("Confirm code");
        door.Until(() => door.Scene == LobbyScene.Name);
        var kept = door.Phone.The<Preferences>();
        var key = kept.Get("OwnAuthKey");
        if (!isNew)
        {
            kept.Delete("OwnAuthKey");
            kept.Set("AuthKey", key);
        }

        GoTo(new("192.0.2.7", 9500), friends.Address);
        door.EnterAsGuest();
        var guest = door.Me.Id;
        Assert.NotEqual(owner.Id, guest);

        // He is asked nothing, here and there.
        GoTo(new("127.0.0.1", 1, IsOwn: true), door.Address);
        door.Until(() => door.Scene == LobbyScene.Name);
        Assert.Equal(owner.Id, door.Me.Id);
        Assert.NotEqual(key, kept.Get("AuthKey"));
        GoTo(new("192.0.2.8", 9500), friends.Address);
        door.Until(() => door.Scene == LobbyScene.Name);
        Assert.Equal(guest, door.Me.Id);
        // With the id of his phone at home, his friend could use his account there.
        Assert.Equal(0L, friends.House.Run("""
            SELECT count(*) FROM (SELECT device_id FROM device UNION SELECT device_id FROM request) WHERE device_id = 'device of نگار'
            """));

        void GoTo(OriginAddress services, string address)
        {
            door.Phone.Do(() =>
            {
                door.Phone.Use(services);
                DataBaseManager.SetUrl(address);
                door.Phone.Scenes.Load(RestarterScene.Name).Detach("test");
            });
            door.Until(() => door.Scene == LoginScene.Name);
        }
    }

    /// <summary>Older versions told friends' services the same device id as those at home. A guest couldn't come back by a phone number.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void AGuestOfAFriendKeepsHisAccountAfterAnUpdate(bool hasKey)
    {
        using var door = new Doorstep(device: "device of نگار", before: static phone => phone.Use(new OriginAddress("192.0.2.7", 9500)));
        var guest = door.House.Guest("نگار");
        door.Phone.The<Preferences>().Set("AuthKey", hasKey ? guest.Key : "another");
        door.Until(() => hasKey ? door.Scene == LobbyScene.Name : door.Find("Guest") is not null);
        Assert.Equal(hasKey ? guest.Id : "", door.Me.Id);
    }

    [Fact]
    public void ASignedOutPhoneShowsTheSignInPage()
    {
        using var door = new Doorstep(device: "device of نگار");
        var owner = door.House.Guest("نگار");
        owner.Get("RequestToAuthenticateDeviceWithGoogle", ("access_token", door.ProveGoogle()));
        owner.Get("Logout");
        door.Until(() => door.Find("Guest") is not null);
        Assert.Empty(door.Errors);
    }

    [Fact]
    public void AnOutdatedProgramOnlyOffersTheUpdate()
    {
        using var door = new Doorstep(before: static phone => phone.Do(() => phone.Use<Device>(new OtherVersion("0.0.1"))));
        Button? Renews() => door.Seen<Button>().FirstOrDefault(static button => button is { Text: "تازه‌اش می‌کنم", Name: not "Renew program" });
        door.Until(() => door.Reads("نسخه‌ی تازه رسیده") && Renews() is not null);
        door.Clock.Run(.5);
        door.Phone.Do(() => door.Phone.The<Input>().TapOn(Renews()!));
        door.Clock.Run(1);
        Assert.True(door.Reads("برنامه‌ات قدیمی است"));
        string[] ways = ["Guest", "Sign in", "Sign in instead"];
        Assert.DoesNotContain(door.Seen<Button>(), button => button.IsActive && ways.Contains(button.Name));
        door.Tap("Renew program");
        Assert.Equal(2, ((OtherVersion)door.Phone.The<Device>()).Opened.Count(static page => page.EndsWith("files/newest", StringComparison.Ordinal)));
        Assert.Equal(LoginScene.Name, door.Scene);
    }

    /// <summary>He would update in vain.</summary>
    [Fact]
    public void AProgramNewerThanTheServicesSendsThePlayerToTheirHost()
    {
        using var door = new Doorstep(before: static phone => phone.Do(() => phone.Use<Device>(new OtherVersion("99.0.0"))));
        door.Until(() => door.Reads("به صاحبش بگو برنامه‌اش را تازه کند"));
        door.Clock.Run(1);
        Assert.Equal(["Try again"], door.Seen<Button>().Where(static button => button.Interactable).Select(static button => button.Name));
        Assert.Equal(LoginScene.Name, door.Scene);
    }

    sealed class OtherVersion(string version) : Device
    {
        public List<string> Opened { get; } = [];
        public override string AppVersion => version;

        protected override bool Open(Uri link)
        {
            Opened.Add($"{link}");
            return true;
        }
    }

    [Fact]
    public void ClosedServicesCanBeTriedAgain()
    {
        using var door = new Doorstep(isOpen: false);
        // At a normal start the player is told before he reaches the sign-in page; this test opens it directly.
        door.Until(() => door.Reads("اینترنت قطع است"));
        door.Phone.Do(() => door.Phone.Scenes.Load(LoginScene.Name).Detach("test"));
        door.Until(() => door.Find("Try again") is not null);
        door.Open();
        door.Tap("Try again");
        // The sign-in page has opened twice by now; there must still be only one account.
        door.EnterAsGuest();
        door.Clock.Run(1);
        Assert.Equal(1, door.House.Accounts);
    }

    [Fact]
    public void WhoPlaysAloneIsntToldOfTheInternet()
    {
        using var door = new Doorstep(isOpen: false, before: static phone => phone.Use(new OriginAddress("127.0.0.1", 1, IsOwn: true)));
        door.Until(() => door.Reads("شاید دیسک پر است"));
        Assert.False(door.Reads("اینترنت قطع است"));
    }

    /// <summary>Friends who both play alone would otherwise exchange their codes and wait for each other.</summary>
    [Theory]
    [InlineData(true, "فقط مال خودت است")]
    [InlineData(false, "این کد را به دوستت بده")]
    public void WhoPlaysAloneIsToldThatNoFriendCanCome(bool isAlone, string told)
    {
        using var door = new Doorstep(before: phone => phone.Use(new OriginAddress("127.0.0.1", 1, IsOwn: isAlone)));
        door.EnterAsGuest();
        foreach (var button in (string[])["Me", "Referral"]) door.Tap(button);
        door.Until(() => door.Reads(told));
    }

    [Fact]
    public void AChildIsNotSignedUpAsAnAdult()
    {
        var stage = new Engine.Stage();
        var form = stage.Show(static () => new SignupForm("", new HouseRules()));
        foreach (var (choice, isOlder) in new[] { (1, false), (2, true) })
        {
            stage.Run(() => form.dropdownAge.Value = choice);
            Assert.Equal(isOlder, form.AgeIsGT16);
        }
    }
}
