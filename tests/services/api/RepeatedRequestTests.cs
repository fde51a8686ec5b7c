/*
 * Sends each state-changing request twice with identical fields, and compares both the answers and
 * the stored data. Changes collects the tags to try, Form brings a House into the state where that
 * request can succeed, and the theory sends it, takes a snapshot of the tables and sends it again.
 * The second answer must equal the first unless the tag stands in known or doneTwice. Another
 * theory checks that a repeated account recovery is answered only for the phone that first made
 * it, and only until that phone logs out. Both work on the same two players, me and friend, in a
 * House built anew for each test case.
 */
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Tarnwick.Tests.Services.Api;

/// <summary>A phone that misses an answer asks again. It must then hear what it would have heard, and nothing may happen twice.</summary>
public sealed partial class RepeatedRequestTests : IDisposable
{
    /// <summary>
    /// Stands in a form where the request must come from a device other than that of me, as in the
    /// sign-ups.
    /// </summary>
    const string Other = "another phone";

    /// <summary>Requests that change nothing, or, as the sign-in page, come from a browser.</summary>
    static readonly string[] harmless =
    [
        "ProjectStatus", "GoogleAuth", "GetProfile", "GetOtherProfile", "GetBpsRange", "DownloadTicketing", "GetCurrency", "GetInventory", "GetShop",
        "GetStorePackages", "SyncOffers", "GetUnpackedGifts", "GetDailyRewards", "GetSpinners", "GetRewards", "GetCoolDowns", "GetReferrals", "GetGameData",
        "GetMatchMaker", "GetLobbies", "GetMatchHistory", "GetMatchResult", "GetPlayerTotalScore", "GetMatchesInProgress", "GetMatchScoreData",
        "GetMatchRankData", "GetLeaderBoards", "GetLeaderBoard", "GetLastRoundStartInfo", "GetPlayerFeatureAccessList", "CheckAccessFeatureForPlayer",
        "GetRemainingReports", "GetEntityLimits", "GetPlayerLimits", "SyncReportPoolInfo", "GetGroupUpgradeCost", "GetGroupUpdatesCost", "GetFriends",
        "GetGroups", "FindGroups", "GetGroupUsers", "GetMessages", "GetNotices", "GetNews", "GetHints", "GetTips", "GetStaticInfo", "GetInGameLinks",
        "GetFeaturesFlag", "GetFilters", "GetAssetBundleVersion", "GetAccountingData", "WhatsMyIp", "PublicIp", "GetConvDetail", "GetUserConvs",
        "GetConvTickets",
    ];

    /// <summary>What players may want twice.</summary>
    static readonly string[] doneTwice = ["SpinRequest", "WriteMessage", "StartConv", "SendTicketToConv", "RegisterInAppError", "RegisterInAppCustomError"];

    /// <summary>Answers by which phones recognise that something was done before.</summary>
    static readonly Dictionary<string, string> known = new()
    {
        ["RequestToCompleteInvoice"] = "1032", ["RestorePurchase"] = "151", ["ClaimGift"] = "899", ["ClaimGiftCode"] = "1029", ["VersionGift"] = "899",
        ["ClaimDailyRewards"] = "899", ["ConsumeReward"] = "899", ["TakeRewardRequest"] = "1003", ["ClaimReferralReward"] = "899",
        ["ClaimReferralFinalReward"] = "899", ["SendReportReview"] = "403",
        ["ClaimReviewReward"] = """0,"response":{"result":false}""",
    };

    /// <summary>
    /// The gift code configured here is the one that Enrich and the gift cases claim.
    /// </summary>
    readonly House house = new(content: House.Read(static () => new() { Codes = new([new("گنج", new("1", 500))], new("1", 3)) }));
    readonly Guest me, friend;
    /// <summary>
    /// GetTempFileName creates the file at once, so Dispose has something to delete even when no
    /// recording is written.
    /// </summary>
    readonly string clip = Path.GetTempFileName();

    /// <summary>
    /// xUnit constructs the class for each case, so ids, the clock and claimed codes never carry
    /// over from one tag to the next.
    /// </summary>
    public RepeatedRequestTests() => (me, friend) = (house.Friend("مهسا"), house.Friend("بابک"));

    public void Dispose()
    {
        house.Dispose();
        File.Delete(clip);
    }

    /// <summary>
    /// Finds the hidden form value in the HTML of the sign-in page; the lazy group stops at the
    /// first closing quote.
    /// </summary>
    [GeneratedRegex("name=\"token\" value=\"(.*?)\"")]
    private static partial Regex Token { get; }

    /// <summary>
    /// Matches whole pairs such as "ticket":"0af3", which are cut from both answers before they are
    /// compared, so a key issued anew does not count as a difference.
    /// </summary>
    [GeneratedRegex("\"(auth_key|request_key|ticket)\":\"[0-9a-f]*\"")]
    private static partial Regex NewKeys { get; }

    /// <summary>All that is stored, but for keys.</summary>
    string Stored() => $"{house.Run($"SELECT {house.Run("""
        SELECT group_concat(part, ' || ') FROM (
            SELECT 'coalesce((SELECT group_concat(' || group_concat('quote("' || col.name || '")', '||') || ') FROM "' || kept.name || '"), '''')' AS part
            FROM sqlite_master AS kept JOIN pragma_table_info(kept.name) AS col
            WHERE kept.type = 'table' AND kept.name NOT IN ('request', 'device') GROUP BY kept.name)
        """)}")}";

    public static IEnumerable<TheoryDataRow<string>> Changes
    {
        get
        {
            // This House serves only to find out which paths are answered; the tests use their
            // own.
            using var house = new House();
            // Each path outside "server/" is called without fields, and any status but 404 counts
            // as handled. The list is built in full before the House is disposed, so nothing is
            // enumerated too late. A newly handled path appears here by itself and then needs an
            // entry in harmless or a case in Form.
            return [.. House.Content.Paths.Where(path => !path.Value.Contains("server/", StringComparison.Ordinal) && house.Send(path.Value).Status != 404)
                .Select(static path => path.Key).Except(harmless).Select(static tag => new TheoryDataRow<string>(tag))];
        }
    }

    [Theory]
    [MemberData(nameof(Changes))]
    public void ARequestWhoseAnswerWasLostIsCarriedOutOnce(string tag)
    {
        (string, object)[] form = [("device_id", me.Device), ("unique_id", me.Id), .. Form(tag)];
        // When a field occurs twice the last one wins, so Form can replace the defaults: device_id
        // of me followed by device_id Other is sent as Other. The form is built once, outside this
        // function, so both sendings carry the same keys and ids.
        string Send() => NewKeys.Replace(Encoding.UTF8.GetString(house.Send(House.Content.Paths[tag],
            [.. form.GroupBy(static field => field.Item1).Select(static field => field.Last())]).Body), "");
        var first = Send();
        // The first sending has to succeed, or the test would merely compare two refusals.
        Assert.StartsWith("{\"error_code\":0,", first);
        // Stored has SQLite write one expression per table that joins all its quoted values, then
        // runs the lot as a single SELECT. The coalesce matters because group_concat over an empty
        // table is null and would turn the whole text null. The tables request and device are left
        // out, so changes there go unnoticed.
        var stored = Stored();
        var second = Send();
        // Entries in known are prefixes of the answer, so the one for ClaimReviewReward can
        // include a piece of the response: its repeat reports no error, but a false result.
        if (known.TryGetValue(tag, out var answer)) Assert.StartsWith($"{{\"error_code\":{answer}", second);
        else if (!doneTwice.Contains(tag)) Assert.Equal(first, second);
        // The snapshot lies between the two sendings, so this judges the second alone: it must
        // leave the data as it was, except for doneTwice, where it must change them.
        Assert.Equal(doneTwice.Contains(tag), stored != Stored());
    }

    /// <summary>What lets a phone in again must not let in another one, or the next person at this phone.</summary>
    [Theory]
    [InlineData("CompleteSignin", 312)]
    [InlineData("RecoveryAccountWithGoogle", 124)]
    public void ASecondAnswerIsOnlyForThePhoneThatGotTheFirst(string tag, int code)
    {
        (string, object)[] form = [.. Form(tag).Where(static field => field.Item1 != "device_id")];
        // The device_id was dropped from the form so that the same proof can be sent from
        // different phones.
        int Send(string device) => Guest.Error(house.Ask(tag, [("device_id", device), .. form]));
        // The tuple is evaluated from left to right: the first phone gets in, another is refused
        // with the same proof, and the first is let in again, so the refusal in between has not
        // cost it its right.
        Assert.Equal((0, code, 0), (Send(me.Device), Send("a thief's phone"), Send(me.Device)));
        // Recovery has signed this phone in to the account of friend, hence his id here. After the
        // logout even the phone that got the first answer is refused.
        Assert.Equal(0, Guest.Error(house.Ask("Logout", ("device_id", me.Device), ("unique_id", friend.Id))));
        Assert.Equal(code, Send(me.Device));
    }

    /// <summary>Prepares what a request needs, and returns its fields.</summary>
    (string, object)[] Form(string tag)
    {
        // Whatever a case does to the House happens before the first sending, so it is part of
        // both the first answer and the snapshot.
        switch (tag)
        {
            case "KnockKnock": return [("auth_key", me.Key)];
            case "RequestToSignup" or "RequestToTutorialSignup" or "Signup":
                return [("device_id", Other), ("display_name", "نگار"), ("request_key", Key(Other))];
            case "GoogleSignup": return [("device_id", Other), ("display_name", "نگار"), ("request_key", Key(Other)), ("access_token", Proof())];
            case "DirectSignin": return [("request_key", Key(me.Device)), ("auth_key", me.Key)];
            case "RequestToSignin" or "RequestToForceSignin": return [("request_key", Key(me.Device)), ("phone_number", Number(me))];
            case "RequestToRecoveryAccount": return [("phone_number", Number(friend))];
            case "RequestToAuthenticateDevice": return [("phone_number", "09120000000")];
            case "CompleteSignin":
                return [("request_token", me.Get("RequestToRecoveryAccount", ("phone_number", Number(friend)))["request_token"]!), ("code", house.Code)];
            case "CompleteDeviceAuth":
                return [("request_token", me.Get("RequestToAuthenticateDevice", ("phone_number", "09120000000"))["request_token"]!), ("code", house.Code)];
            case "RequestToAuthenticateDeviceWithGoogle": return [("access_token", Proof())];
            case "RecoveryAccountWithGoogle" or "RecoveryAccountWithGoogle_InGame":
                // The address must belong to an account before one can be recovered with it, so
                // friend attaches it first. The form then carries a second proof of the same
                // address, made three minutes later by the clock of the House.
                friend.Get("RequestToAuthenticateDeviceWithGoogle", ("access_token", Proof()));
                house.Now = house.Now.AddMinutes(3);
                return [("device_id", Other), ("access_token", Proof())];
            case "Login" or "Logout" or "ForgetAccount" or "DeActiveDeviceOnAccount" or "PlayerCommitment" or "OpenSocialLine": return [];

            case "UpdateDisplayName":
                Enrich();
                return [("display_name", "نگار")];
            case "CompleteProfile": return [("gender", "Male")];
            case "SetProfileAge": return [("age", 30)];
            case "CompleteProfileAge": return [("birth_date", "1370-1-1"), ("age", 34)];
            case "AddNewPlayerData": return [("key", "Deck-List"), ("value", "[1]")];
            case "AddPlayerStoreScore": return [("release_store", "tarnwick"), ("score", 4)];

            // The request_id is the same in both sendings, as it is when a phone repeats a
            // purchase.
            case "TryToBuy": return [.. me.Offer("gold-150"), ("request_id", "1")];
            case "RequestToCreateInvoice": return [("store_item_id", "gems-100"), ("market_id", 4)];
            case "RequestToCompleteInvoice" or "RestorePurchase":
                // The invoice is created and its payment made at the gateway beforehand, so that
                // only the completion is left to be repeated.
                var invoice = me.Get("RequestToCreateInvoice", ("store_item_id", "gems-100"), ("market_id", 4))["invoice_info"]!["invoice_id"]!;
                var payment = JsonNode.Parse(house.Send("pg/rest/WebGate/PaymentRequest.json", ("body", """{"Amount":29000}""")).Body)!["Authority"]!;
                house.Send($"pg/StartPay/{payment}", ("choice", "pay"));
                return [("invoice_id", invoice), ("token", payment)];
            case "ClaimGift":
                // Claiming the code leaves an unpacked gift, whose id the request needs. The case
                // for ClaimGiftCode must leave the code unclaimed, since claiming it is what that
                // one tests.
                me.Get("ClaimGiftCode", ("gift_code", "گنج"));
                return [("gift_id", me.Get("GetUnpackedGifts")["gifts"]![0]!["id"]!)];
            case "ClaimGiftCode": return [("gift_code", "گنج")];
            case "VersionGift": return [("bundle_version_code", House.Content.BuildNumber)];
            case "ClaimDailyRewards": return [("tag", "daily"), ("day", 1)];
            case "SpinRequest":
                house.Now = house.Now.AddDays(1);
                house.Ask("Login", ("device_id", me.Device));
                return [("spinner_id", 1)];
            case "ConsumeReward":
                house.Play("m", [me]);
                return [("reward_id", "FirstGlass"), ("reward_group", "Achievement")];
            case "TakeRewardRequest": return [("reward_id", 1)];
            case "RegisterReferral": return [("target_unique_id", friend.Id)];
            case "ClaimReferralReward" or "ClaimReferralFinalReward":
                // As many guests as the content asks for name me as their referrer, and each plays
                // a match under an id of its own: m0, m1 and so on.
                for (var i = 0; i < House.Content.Referrals.Friends; i++)
                {
                    var guest = house.Guest($"مهمان {i}");
                    guest.Get("RegisterReferral", ("target_unique_id", me.Id));
                    house.Play($"m{i}", [guest]);
                }
                return [("player_referral_step_id", me.Get("GetReferrals")["referral_info"]!["referrals_data"]![0]!["steps"]![0]!["id"]!)];

            case "GetLastSessionData" or "RemoveLastSession":
                house.Backend.MatchBegan(new() { MatchId = "m", Port = 0, UniqIds = [me.Id], deviceIds = [me.Device] }, new Dictionary<string, string>());
                // GetLastSessionData is asked about a match that has ended, RemoveLastSession
                // about one still running.
                if (tag == "GetLastSessionData") house.Backend.MatchEnded("m", null);
                return [("match_id", "m")];
            case "AddPlayerReport":
                house.Play("m", [me, friend]);
                return [("target_entity_type", "Player"), ("target_entity_public_id", friend.Id), ("report_id", 1), ("location", "Match_Result")];
            case "PullReport": return Accuse(friend);
            // Arguments are evaluated before the call, so the report exists by the time Judge
            // pulls it.
            case "SendReportReview": return Judge(me, Accuse(friend));
            case "ClaimReviewReward":
                // The verdict is sent as part of the preparation, and the clock then moves two
                // days on before the reward is claimed.
                Accuse(friend);
                house.Send(House.Content.Paths["SendReportReview"], [("device_id", me.Device), ("unique_id", me.Id), .. Judge(me)]);
                house.Now = house.Now.AddDays(2);
                return [];
            case "ProtestToReportResult":
                Accuse(me);
                // Accuse gives experience only to me, who is the accused here, so friend needs his
                // own before he can judge.
                house.Experience(friend);
                house.Send(House.Content.Paths["SendReportReview"], [("device_id", friend.Device), ("unique_id", friend.Id), .. Judge(friend)]);
                house.Now = house.Now.AddDays(2);
                return [("report_id", 1)];

            case "RequestToCreateGroup":
                Enrich();
                return [("group_name", "رفیقان")];
            case "RequestToUpgradeGroup" or "RequestToRemoveGroup" or "SelectGroup": return [("group_id", Found())];
            case "RequestGroupFullUpdate": return [("group_id", Found()), ("name", "همسایه ها"), ("open", "True")];
            case "RequestToUpdateGroupField": return [("group_id", Found()), ("field_name", "name"), ("field_value", "همسایه ها")];
            case "GroupRequest":
                // Found creates a group on each call, so its id is kept for both the request to
                // join and the acceptance.
                var group = Found();
                friend.Get("GroupRequest", ("request", "Join"), ("group_id", group));
                return [("request", "Accept"), ("group_id", group), ("target_unique_id", friend.Id)];
            case "FriendRequest":
                friend.Get("FriendRequest", ("request", "Add"), ("target_unique_id", me.Id));
                return [("request", "Accept"), ("target_unique_id", friend.Id)];
            case "InviteFriends":
                house.Backend.SetOpenLobbies([new("table", "شب‌نشینی", new(), me.Id, me.Name, 1, 0, 0, "", "", 1, 0)]);
                return [("lobby_id", "table"), ("ids", friend.Id)];
            case "JoinChannel": return [("kind", 3), ("target", Found())];
            // The channel of a group is named by kind and id, so group 7 has the channel "3.7";
            // JoinChannel takes the same two parts as separate fields.
            case "LeaveChannel" or "WriteMessage": return [("channel_id", $"3.{Found()}"), ("text", "سلام")];
            case "DeleteMessage":
                var channel = $"3.{Found()}";
                return [("channel_id", channel), ("message_id", me.Get("WriteMessage", ("channel_id", channel), ("text", "سلام"))["message"]!["Id"]!)];
            case "DeleteNotices":
                // The friend request leaves me a notice, and its id is what gets deleted.
                friend.Get("FriendRequest", ("request", "Add"), ("target_unique_id", me.Id));
                return [("ids", me.Get("GetNotices")["notices"]![0]!["Id"]!)];

            case "SeenNews": return [("news_id", 1)];
            case "ReachHint": return [("id", 1)];
            case "StartConv": return [("title_id", 1), ("content_text", "سلام")];
            case "SendTicketToConv" or "CloseConv" or "ScoreConv":
                // The conversation is the first in a new House, hence conv_id 1. One set of fields
                // serves all three requests.
                me.Get("StartConv", ("title_id", 1), ("content_text", "سلام"));
                return [("conv_id", 1), ("content_text", "هستی؟"), ("score", 4)];
            case "RegisterInAppError": return [("error", "PlayerSilenced")];
            case "RegisterInAppCustomError": return [("error_name", "CrashReport"), ("device_info", "{}")];
            // Reached by any tag from Changes that has no case yet, so a new request fails its
            // test until someone decides what it needs and how its repeat is answered.
            default: throw new NotSupportedException($"What does \"{tag}\" need, and what does it answer the second time?");
        }
    }

    /// <summary>
    /// The key comes from a KnockKnock for that very device, so the form must name the same device.
    /// </summary>
    object Key(string device) => house.Ask("KnockKnock", ("device_id", device))["response"]!["device_status"]!["detail"]!["request_key"]!;

    static string Number(Guest who) => $"{who.Get("GetProfile")["profile"]!["display_profile"]!["phone_number"]}";

    /// <summary>Proves a mail address in the browser.</summary>
    string Proof()
    {
        (string, object)[] way = [("redirect_uri", "http://127.0.0.1:5000/"), ("mail", "mahsa@example.com")];
        // The first call returns the page with its token; the second sends that token back with
        // the code and the same fields. The answer redirects, and the part of its address after
        // the question mark serves as the access_token.
        var token = Token.Match(Encoding.UTF8.GetString(house.Send(House.Content.Paths["GoogleAuth"], way).Body)).Groups[1].Value;
        return house.Send(House.Content.Paths["GoogleAuth"], [.. way, ("token", token), ("code", house.Code)]).Location!.Split('?')[1];
    }

    void Enrich()
    {
        // The known table lists an error for claiming this code again, so a case should call
        // Enrich or Found, not both, and only once.
        me.Get("ClaimGiftCode", ("gift_code", "گنج"));
        me.Unpack();
    }

    string Found()
    {
        Enrich();
        return $"{me.Get("RequestToCreateGroup", ("group_name", "رفیقان"))["group_id"]}";
    }

    /// <summary>Lets a player be reported with a recording, and the others become judges.</summary>
    (string, object)[] Accuse(Guest accused)
    {
        // Only me gets experience, even when me is the accused. The accuser is a third player, who
        // shares match "m" with the accused, and the recording is a file of 2000 zero bytes. The
        // empty result lets a case return this call directly or hand it to Judge.
        house.Experience(me);
        File.WriteAllBytes(clip, new byte[2000]);
        var accuser = house.Guest("شاکی");
        house.Play("m", [accuser, accused], new MatchReport(1, accused.Id, [accuser.Id], 2, CharacterNames.Doctor, [clip]));
        return [];
    }

    /// <summary>Fields of a judge's verdict on his case: guilty.</summary>
    static (string, object)[] Judge(Guest judge, params (string, object)[] more)
    {
        // Pulling assigns the judge a case and yields both ids the verdict needs, so a report must
        // already be waiting and the judge must have the experience to receive it.
        var pulled = judge.Get("PullReport")["report_pool"]!;
        return [.. more, ("report_id", pulled["report_id"]!), ("reviewer_id", pulled["reviewer_id"]!), ("option", 0)];
    }
}
