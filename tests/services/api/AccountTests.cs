using System.Text;
using System.Text.RegularExpressions;
using System.Web;
using Tarnwick.Tests.Framework;

namespace Tarnwick.Tests.Services.Api;

public sealed partial class AccountTests : IDisposable
{
    readonly House house = new();

    public void Dispose() => house.Dispose();

    string Knock(Guest guest, string key, out string status)
    {
        var reply = house.Ask("KnockKnock", ("device_id", guest.Device), ("auth_key", key))["response"]!["device_status"]!;
        status = $"{reply["status"]} {reply["detail"]!["phone_number"]}".Trim();
        return $"{reply["detail"]!["request_key"]}";
    }

    int SignIn(Guest guest, string request, string key) =>
        Guest.Error(house.Ask("DirectSignin", ("device_id", guest.Device), ("request_key", request), ("auth_key", key)));

    [Fact]
    public void AKeyOpensOnlyItsPhonesAccount()
    {
        var (guest, other) = (house.Guest("مهسا"), house.Guest("بابک"));
        var request = Knock(guest, guest.Key, out var status);
        Assert.Equal(("Active Account", 0), (status, SignIn(guest, request, guest.Key)));
        Assert.Equal(302, SignIn(guest, request, other.Key));
        Assert.Equal(301, SignIn(other, request, other.Key));
        for (var i = 0; i < 9; i++) SignIn(guest, request, "guess");
        Assert.Equal(332, SignIn(guest, request, guest.Key));
        Knock(guest, "guess", out status);
        Assert.Equal("Assign To Account", status);
        request = Knock(guest, guest.Key, out _);
        house.Now = house.Now.AddMinutes(11);
        Assert.Equal(301, SignIn(guest, request, guest.Key));
    }

    /// <summary>Requests that a phone may make before anybody has signed in.</summary>
    static readonly string[] forEverybody =
    [
        "KnockKnock", "RequestToSignup", "RequestToTutorialSignup", "GoogleSignup", "Signup", "DirectSignin", "Login", "RequestToSignin",
        "RequestToForceSignin",
        "CompleteSignin", "RecoveryAccountWithGoogle", "RecoveryAccountWithGoogle_InGame", "GoogleAuth", "GetPlayerTotalScore", "GetMatchesInProgress",
        "ProjectStatus", "PublicIp", "WhatsMyIp", "GetGameData", "GetAssetBundleVersion", "GetInGameLinks", "GetFilters", "GetFeaturesFlag", "GetTips",
        "GetStaticInfo", "GetBpsRange", "DownloadTicketing", "GetMatchScoreData", "GetMatchRankData", "GetConvDetail", "RegisterInAppError",
        "RegisterInAppCustomError",
    ];

    [Fact]
    public void NobodyCanActForAnotherPlayer()
    {
        var (thief, victim) = (house.Guest("دزد"), house.Guest("پولدار"));
        foreach (var tag in House.Content.Paths.Keys.Except(forEverybody))
        {
            // Some paths belong to other backends, and some to servers.
            if (house.Send(House.Content.Paths[tag]).Status == 404 || House.Content.Paths[tag].Contains("server/", StringComparison.Ordinal)) continue;
            thief.Id = victim.Id;
            Assert.Equal((tag, 416), (tag, thief.ErrorOf(tag)));
            thief.Id = "";
            Assert.Equal((tag, 403), (tag, thief.ErrorOf(tag)));
        }
    }

    [Fact]
    public void ServerRequestsAreClosedToPlayers()
    {
        Assert.Equal(403, Guest.Error(System.Text.Json.Nodes.JsonNode.Parse(house.Send("server/SessionEnd1.php").Body)!));
        Assert.Equal(404, house.Send("user/AddCurrency.php", ("currency_amount", 1000)).Status);
        Assert.Equal(8, house.Ask("GetMatchScoreData")["response"]!["scores_data"]!.AsArray().Count);
    }

    [Fact]
    public void MovingAnAccountByNumberNeedsItsCode()
    {
        var (owner, thief) = (house.Guest("صاحب‌خانه".Replace("\u200C", " ")), house.Guest("دزد"));
        var bound = owner.Get("RequestToAuthenticateDevice", ("phone_number", "+98 912 123 4567"));
        Assert.DoesNotContain(house.Code, bound.ToJsonString());
        Assert.Equal(115, thief.ErrorOf("RequestToAuthenticateDevice", ("phone_number", "09121234567")));
        Assert.Equal(57, owner.ErrorOf("CompleteDeviceAuth", ("request_token", bound["request_token"]!), ("code", "00000")));
        owner.Key = $"{owner.Get("CompleteDeviceAuth", ("request_token", bound["request_token"]!), ("code", house.Code))["auth_key"]}";

        Assert.Equal(114, thief.ErrorOf("RequestToAuthenticateDevice", ("phone_number", "۰۹۱۲۱۲۳۴۵۶۷")));
        var token = thief.Get("RequestToRecoveryAccount", ("phone_number", "09121234567"))["request_token"]!;
        for (var i = 0; i < 5; i++) Assert.Equal(57, thief.ErrorOf("CompleteSignin", ("request_token", token), ("code", "1")));
        Assert.Equal(312, thief.ErrorOf("CompleteSignin", ("request_token", token), ("code", house.Code)));

        // The owner on a new phone, with the digits of a Persian keyboard.
        house.Now = house.Now.AddMinutes(3);
        var phone = house.Guest("گوشی تازه");
        token = phone.Get("RequestToRecoveryAccount", ("phone_number", "9121234567"))["request_token"]!;
        var code = string.Concat(house.Code.Select(static digit => (char)('۰' + char.GetNumericValue(digit))));
        Assert.Equal(owner.Id, $"{phone.Get("CompleteSignin", ("request_token", token), ("code", code))["profile"]!["display_profile"]!["unique_id"]}");
        Assert.Equal(411, thief.ErrorOf("RequestToRecoveryAccount", ("phone_number", "123")));

        Assert.Equal(0, owner.ErrorOf("Logout"));
        Assert.Equal(416, owner.ErrorOf("GetProfile"));
        Knock(owner, owner.Key, out var status);
        Assert.Equal("Assign To Account 0912•••4567", status);
        Assert.Equal(0, thief.ErrorOf("Logout"));
        Assert.Equal(0, thief.ErrorOf("GetProfile"));
    }

    /// <summary>Both were sent a code while the number was still free.</summary>
    [Fact]
    public void ANumberBelongsToTheFirstWhoProvesIt()
    {
        (Guest Who, object Token, string Code) Ask(string name)
        {
            house.Now = house.Now.AddMinutes(3);
            var guest = house.Guest(name);
            return (guest, guest.Get("RequestToAuthenticateDevice", ("phone_number", "09121234567"))["request_token"]!, house.Code);
        }
        static int Prove((Guest Who, object Token, string Code) one) => one.Who.ErrorOf("CompleteDeviceAuth", ("request_token", one.Token), ("code", one.Code));
        var (first, second) = (Ask("مهسا"), Ask("بابک"));
        Assert.Equal((0, 114), (Prove(first), Prove(second)));
    }

    [GeneratedRegex("name=\"token\" value=\"(.*?)\"")]
    private static partial Regex Token { get; }

    /// <summary>Five guesses for each code are few, but not with a new code every two minutes.</summary>
    [Fact]
    public void ANumberGetsTenCodesADay()
    {
        var owner = house.Guest("مهسا");
        var sent = 0;
        for (var minute = 0; minute < 100; minute += 3, house.Now = house.Now.AddMinutes(3))
            if (owner.ErrorOf("RequestToAuthenticateDevice", ("phone_number", "09121234567")) == 0) sent++;
        Assert.Equal(10, sent);
        // Waiting some minutes doesn't help, so the answer differs from that to a second request.
        Assert.Equal(321, owner.ErrorOf("RequestToAuthenticateDevice", ("phone_number", "09127654321")));
        house.Now = house.Now.AddDays(1);
        Assert.Equal(0, owner.ErrorOf("RequestToAuthenticateDevice", ("phone_number", "09121234567")));
    }

    [Fact]
    public void AnEmailAddressIsProvenThroughTheBrowser()
    {
        (string, object)[] way = [("redirect_uri", "http://127.0.0.1:5000/"), ("state", "s&1"), ("mail", "Mahsa@example.com")];
        string Prove(string back)
        {
            house.Now = house.Now.AddMinutes(3);
            (string, object)[] to = [("redirect_uri", back), .. way[1..]];
            var token = Token.Match(Encoding.UTF8.GetString(house.Send(House.Content.Paths["GoogleAuth"], to).Body)).Groups[1].Value;
            return house.Send(House.Content.Paths["GoogleAuth"], [.. to, ("token", token), ("code", house.Code)]).Location ?? "";
        }

        Assert.Equal("", Prove("http://evil.example/"));
        var proof = Prove("http://127.0.0.1:5000/");
        Assert.EndsWith("&state=s%261", proof);
        var (guest, phone) = (house.Guest("مهسا"), house.Guest("گوشی دوم"));
        Assert.Equal(0, guest.ErrorOf("RequestToAuthenticateDeviceWithGoogle", ("access_token", proof.Split('?')[1])));
        Assert.Equal(124, phone.ErrorOf("RecoveryAccountWithGoogle", ("access_token", proof.Split('?')[1])));
        var found = phone.Get("RecoveryAccountWithGoogle", ("access_token", Prove("http://127.0.0.1:5000/").Split('?')[1]));
        Assert.Equal(guest.Id, $"{found["profile"]!["display_profile"]!["unique_id"]}");

        // The same mail address opens no second account.
        int SignUp(string name, string mail)
        {
            way = [.. way[..2], ("mail", mail)];
            var key = house.Ask("KnockKnock", ("device_id", name), ("auth_key", "-1"))["response"]!["device_status"]!["detail"]!["request_key"]!;
            return Guest.Error(house.Ask(
                "GoogleSignup", ("device_id", name), ("display_name", name), ("request_key", key),
                ("access_token", Prove("http://127.0.0.1:5000/").Split('?')[1])));
        }
        Assert.Equal((int)VellErrorCode.GoogleAlreadyAssigned, SignUp("رها", "mahsa@example.com"));
        Assert.Equal(0, SignUp("رها", "raha@example.com"));
    }

    [Theory]
    [InlineData("192.0.2.9", true)]
    [InlineData("127.0.0.1", false)]
    public void FriendsAskTheHostForTheCodeOfAnEmailAddress(string from, bool isFriend)
    {
        house.From = from;
        var page = Encoding.UTF8.GetString(house.Send(House.Content.Paths["GoogleAuth"], ("mail", "mahsa@example.com")).Body);
        Assert.Equal(isFriend, page.Contains("از او بپرس"));
    }

    /// <summary>The host's console shows a part of the address beside each code.</summary>
    [Fact]
    public void NoEmailAddressCanClearTheHostsConsole()
    {
        house.Send(House.Content.Paths["GoogleAuth"], ("mail", "\ec@example.com"));
        Assert.Empty(house.Messages);
    }

    [Fact]
    public void ManyPlayersCanProveTheirEmailAddressesOnOneDay()
    {
        for (var i = 0; i < 20; i++)
            Assert.Matches(Token, Encoding.UTF8.GetString(house.Send(House.Content.Paths["GoogleAuth"], ("mail", $"player{i}@example.com")).Body));
    }

    [Theory]
    [InlineData("مهسا", 109)]
    [InlineData("مهسا\u200C", 2004)]
    [InlineData("مَ", 2006)]
    [InlineData(" نادر", 2001)]
    [InlineData("نادر  شاه", 2002)]
    [InlineData("نادر\u200C\u200Cشاه", 2003)]
    [InlineData("نادر!", 2004)]
    [InlineData("نادر\u202Eشاه", 2004)]
    [InlineData("یك احمق", 2005)]
    [InlineData("بي شعور", 2005)]
    [InlineData("کیرمان", 0)]
    [InlineData("علي", 0)]
    public void NamesMustFollowTheRules(string name, int code)
    {
        house.Guest("مهسا", "the first phone");
        var reply = house.Guest(name).SignedUp;
        Assert.Equal(code, Guest.Error(reply));
        if (code == 109) Assert.Equal(0, Guest.Error(house.Guest($"{reply["response"]!["offered_name"]}").SignedUp));
        Assert.Equal(code == 0 ? 109 : code, Guest.Error(house.Guest(name.Replace('ي', 'ی'), "another").SignedUp));
    }

    [Fact]
    public void PlayersDataSurvivesARestart()
    {
        var guest = house.Guest("مهسا");
        Assert.Equal(0, guest.ErrorOf("TryToBuy", guest.Offer("gold-150")));
        Assert.Equal(0, guest.ErrorOf("AddNewPlayerData", ("key", "Deck-List"), ("value", "[1]")));
        Assert.Equal(403, guest.ErrorOf("AddNewPlayerData", ("key", "CharacterCustomJson"), ("value", """{"Items":[{"key":1,"outfitId":"1-4-0-20"}]}""")));
        Assert.Equal(0, guest.ErrorOf("AddNewPlayerData", ("key", "CharacterCustomJson"), ("value", """{"Items":[{"key":1,"outfitId":"1-1-0-1"}]}""")));
        Assert.Equal(311, guest.ErrorOf("AddNewPlayerData", ("key", "Gold"), ("value", "1")));
        // Clothes are sent to everybody who meets the player, so their size is limited.
        Assert.Equal(311, guest.ErrorOf("AddNewPlayerData", ("key", "CharacterCustomJson"), ("value", $$"""{"Items":[],"more":"{{new string('x', 5000)}}"}""")));
        house.Now = house.Now.AddDays(1);
        using var tomorrow = house.Restart();
        var login = tomorrow.Ask("Login", ("device_id", guest.Device))["response"]!;
        Assert.Equal("350 10 [1]", $"{login["currency"]!["gold"]} {login["currency"]!["gem"]} {login["custom_data"]!["Deck-List"]}");
        // One ticket a day.
        Assert.Equal(2, login["inventory"]!.AsArray().Count(static item => $"{item!["item_id"]}" == "ticket"));
    }

    /// <summary>Anybody can sign up, and accounts are kept for ever.</summary>
    [Fact]
    public void AccountsPerIpAddressAreLimited()
    {
        Guest Next(int i) => house.Guest($"مهمان {i}");
        var made = Enumerable.Range(0, 80).Count(i => Guest.Error(Next(i).SignedUp) == 0);
        Assert.Equal(50, made);
        house.From = "192.0.2.10";
        Assert.Equal(0, Guest.Error(Next(100).SignedUp));
        // Behind a proxy, all requests seem to come from this machine.
        house.From = "127.0.0.1";
        Assert.All(Enumerable.Range(200, 60), i => Assert.Equal(0, Guest.Error(Next(i).SignedUp)));
    }

    /// <summary>Hosts whom he has visited may know the id of his phone, which is all that some requests need.</summary>
    [Fact]
    public void OnlyTheHostsOwnMachineCanUseHisAccount()
    {
        using var home = new House(ownDevice: "device of مهسا") { From = "127.0.0.1" };
        var host = home.Guest("مهسا");
        int Login(string from)
        {
            home.From = from;
            return Guest.Error(home.Ask("Login", ("device_id", host.Device)));
        }
        Assert.Equal((int)VellErrorCode.UnAuthenticated, Login("192.0.2.10"));
        Assert.Equal(0, home.Guest("بابک").ErrorOf("GetCurrency"));
        Assert.Equal(0, Login("127.0.0.1"));
        Assert.Equal(0, Login(IpExt.GetIps(Addressfam.IPv4).FirstOrDefault("127.0.0.1")));
    }

    /// <summary>A machine that also runs another system may start with a clock that is hours ahead.</summary>
    [Fact]
    public void TheServicesGoOnWhenTheirClockIsSetBack()
    {
        var guest = house.Guest("مهسا");
        house.Run("INSERT INTO payment (token_hash, amount, is_paid, at) VALUES ('overdue', 1, 0, '2025-01-01 00:00:00')");
        house.Now = house.Now.AddHours(-3.5);
        Assert.Equal(0, Guest.Error(house.Ask("KnockKnock", ("device_id", guest.Device), ("auth_key", guest.Key))));
        Assert.Equal(0L, house.Run("SELECT count(*) FROM payment"));
    }

    [Fact]
    public void AfterForgettingItsAccountAPhoneIsNewAgain()
    {
        var guest = house.Guest("مهسا");
        Assert.Equal((0, 416), (guest.ErrorOf("ForgetAccount"), guest.ErrorOf("GetProfile")));
        Assert.Equal("New Device", $"{house.Ask("KnockKnock", ("device_id", guest.Device), ("auth_key", "-1"))["response"]!["device_status"]!["status"]}");
    }

    /// <summary>Ours can do without these facts.</summary>
    [Theory]
    [InlineData("GetProfile", "profile.display_profile", """
        notif_id social_key email gender age age_group birth_date birth_date_confirm rank gold gem energy authenticate phone_number warning_light group_max_count
        min_group_level_to_create_lobby free_name_change store_score last_match_count_to_check_for_store_score store_score_show_period
        """)]
    [InlineData("GetProfile", "currency", "gem gold energy")]
    [InlineData("GetGameData", "game_data", "random_currency custom_currency rename_currency custom_url player_is_in_game")]
    [InlineData("GetMatchResult", "match_result.players_detail.0", """
        display_name referral_id role team actions gold score rank unique_rank medal_id medal_level place leaved leave_day left_reason
        """)]
    [InlineData("GetDailyRewards", "rewards.0", "Day item_id Value Description tag ItemCatalog ItemClass ItemType Claimed")]
    [InlineData("SpinRequest", "spin_result", "spinner_id slot")]
    public void RepliesContainAllFieldsThatOtherClientsNeed(string tag, string part, string facts)
    {
        var guest = house.Guest("مهسا");
        house.Play("m", [guest]);
        var told = guest.Get(tag, ("match_id", "m"), ("tag", "daily"), ("spinner_id", 1));
        foreach (var step in part.Split('.')) told = int.TryParse(step, out var place) ? told[place]! : told[step]!;
        Assert.All(facts.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries), fact => Assert.True(told.AsObject().ContainsKey(fact), fact));
    }

    /// <summary>A page of the test takes Google's place, and says whose account a code belongs to.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 124)]
    public void GoogleConfirmsAnAccount(bool isVerified, int code)
    {
        using var google = new WebServer();
        using var house = new House(google: new("https://accounts.test/auth", google.Root, "tarnwick", "secret", "https://house.test/GoogleAuth.php"));
        var claims = Convert.ToBase64String(Encoding.UTF8.GetBytes($$"""{"email":"Mahsa@example.com","email_verified":{{(isVerified ? "true" : "false")}}}"""))
            .TrimEnd('=');
        google.Reply = Encoding.UTF8.GetBytes($$"""{"id_token":"head.{{claims}}.sign"}""");
        var (browser, clock) = (new GameProcess("browser"), new HandClock());
        clock.Add(browser);
        Uri Follow(params (string, object)[] fields) =>
            new(clock.Await(browser, () => browser.Outside(async () => (await house.SendInTime("GoogleAuth", fields)).Location))!);

        var page = Follow(("redirect_uri", "http://127.0.0.1:5000/"), ("state", "word"));
        var asked = HttpUtility.ParseQueryString(page.Query);
        Assert.Equal(("accounts.test", "tarnwick", "https://house.test/GoogleAuth.php"), (page.Host, asked["client_id"], asked["redirect_uri"]));
        var back = Follow(("code", "4/abc"), ("state", asked["state"]!));
        Assert.Equal(("127.0.0.1:5000", "word"), (back.Authority, HttpUtility.ParseQueryString(back.Query)["state"]));
        Assert.Contains("code=4%2Fabc&client_id=tarnwick&client_secret=secret", Assert.Single(google.Requests).Body, StringComparison.Ordinal);
        Assert.Equal(code, house.Guest("مهسا").ErrorOf("RequestToAuthenticateDeviceWithGoogle", ("access_token", back.Query)));
        // Nobody can make the services ask Google without end.
        for (var i = 0; i < 70; i++) Follow(("code", "4/abc"), ("state", asked["state"]!));
        Assert.Equal(60, google.Requests.Count);
    }
}
