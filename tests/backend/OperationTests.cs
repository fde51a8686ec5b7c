using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Tests.Backend;

/// <summary>Every operation that posts: what it sends, and what it makes of a good reply, a refusal, garbage and silence.</summary>
public sealed class OperationTests : IDisposable
{
    const string Player = "device_id=D&unique_id=u1";
    const string Device = "device_id=D&device_info=I&version=V&release_store=bazaar", Program = $"{Device}&bundle_identity=tarnwick&mac_address=M";

    static readonly JsonSerializerOptions json = new() { IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly BackendClient client = new();

    public void Dispose() => client.Dispose();

    /// <param name="Form">Its path and fields, as this phone sends them.</param>
    /// <param name="Response">A good one; the bundle of a login is put into it.</param>
    /// <param name="Answer">A part of what the caller gets, as JSON.</param>
    sealed record Case(string Name, Func<Task<object?>> Operation, string Form, string Response = "{}", string Answer = "");

    static Case Of<T>(string name, Func<Task<T>> operation, string form, string response = "{}", string answer = "") =>
        new(name, async () => await operation(), form, response, answer);

    const string Profile = """{"profile":@profile}""", ProfileRead = "\"DisplayName\":\"مهسا\",\"Score\":40";
    const string Login = """{"auth_key":"k","profile":@profile}""", Key = "\"AuthKey\":\"k\"";
    const string Token = """{"request_token":"t"}""", TokenRead = "\"RequestToken\":\"t\"";

    static readonly Case[] cases =
    [
        Of("KnockKnock", () => VellApi.KnockKnock("k"), $"/user/KnockKnock.php?{Program}&auth_key=k",
            """{"device_status":{"status":"New Device","detail":"{\"request_key\":\"r\"}"}}""",
            "{\"Status\":\"New Device\",\"RequestKey\":\"r\",\"PhoneNumber\":\"\",\"LimitTime\":\"\"}"),
        Of("DirectSignin", () => VellApi.DirectSignin("r", "k"),
            $"/user/Signin.php?{Program}&bundle_version=-1&request_key=r&auth_key=k", Login, Key),
        Of("TryToSignup", () => VellApi.TryToSignup("r", true, "Male", "ن"),
            $"/user/RequestToSignup.php?{Program}&bundle_version=-1&request_key=r&age=20&gender=Male&display_name=ن", Login, Key),
        Of("TryToSignupWithGoogle", () => VellApi.TryToSignupWithGoogle("r", "ن", "Female", false, "g"),
            $"/user/GoogleSignup.php?{Program}&bundle_version=-1&request_key=r&age=16&gender=Female&display_name=ن&access_token=g", Login, Key),
        Of("TryToTutorialSignup", () => VellApi.TryToTutorialSignup("r", 0, "Male"),
            $"/user/AuthV1/Signup.php?{Program}&bundle_version=-1&request_key=r&age=0&gender=Male", Login, Key),
        Of("SendRequestToSignin", () => VellApi.SendRequestToSignin("r", "0912"),
            $"/user/RequestToSignin.php?{Program}&request_key=r&phone_number=0912", Token, TokenRead),
        Of("SendRequestToForceSignin", () => VellApi.SendRequestToForceSignin("r"),
            $"/user/RequestToForceSignin.php?{Program}&request_key=r", Token, TokenRead),
        Of("CompleteSignin", () => VellApi.CompleteSignin("t", "48217"),
            $"/user/CompleteSignin.php?{Device}&bundle_version=-1&request_token=t&code=48217", Login, Key),
        Of("Login", VellApi.Login, $"/user/Login.php?{Program}", Profile),
        Of("SignUp", () => VellApi.SignUp("ن"), $"/user/Signup.php?{Device}&display_name=ن", Profile),
        Of("Logout", VellApi.Logout, $"/user/Logout.php?{Player}&release_store=bazaar&version=V"),

        Of("SyncProfile", VellApi.SyncProfile, $"/user/GetProfile.php?{Player}", Profile, ProfileRead),
        Of("GetOtherProfile", () => VellApi.GetOtherProfile("u2"), $"/user/GetOtherProfile.php?{Player}&target_unique_id=u2",
            """{"other_profile":@profile}""", ProfileRead),
        Of("UpdateDisplayName", () => VellApi.UpdateDisplayName("ن"), $"/user/UpdateDisplayName.php?{Player}&display_name=ن", Profile, ProfileRead),
        Of("SetAge", () => VellApi.SetAge(30), $"/user/SetProfileAge.php?{Player}&age=30", Profile, ProfileRead),
        Of("CompleteProfile", () => VellApi.CompleteProfile("0912", isMen: false),
            $"/profile/completeprofile?{Player}&phone_number=0912&gender=Female", Profile),
        Of("CompleteProfileBirthDate", () => VellApi.CompleteProfileBirthDate("1380/1/1", 24),
            $"/user/CompleteProfileBirthDate.php?{Player}&birth_date=1380/1/1&age=24"),
        Of("GetBpsRange", VellApi.GetBpsRange, $"/user/get/GetBpsRange.php?{Player}", """{"bps_range":[{"id":1,"min":"0","max":"x"}]}""",
            "\"BpsRange\":[{\"Id\":1,\"Min\":0,\"Max\":0}]"),
        Of("AddPlayerStoreScore", () => VellApi.AddPlayerStoreScore(4), $"/user/AddPlayerStoreScore.php?{Player}&release_store=bazaar&score=4"),

        Of("SyncCurrencies", VellApi.SyncCurrencies, $"/user/GetCurrency.php?{Player}", """{"currency":{"gem":5,"gold":"120","energy":"x"}}""",
            """[{"CurrencyName":"GE","Amount":5},{"CurrencyName":"GO","Amount":120},{"CurrencyName":"EG","Amount":0}]"""),
        Of("FreeCoinWithCoolDown", () => VellApi.FreeCoinWithCoolDown("7"), $"/user/TakeRewardRequest.php?{Player}&reward_id=7"),
        Of("SyncInventory", VellApi.SyncInventory, $"/user/GetInventory.php?{Player}",
            """
            {"inventory":[{"instance_id":9,"item_id":"i","catalog":"Outfit","class":"Rare","name":"n","has_expiration":2,
            "expire_at":"2024-03-02 10:00:00","now":"2024-03-01 09:00:00","custom_data":{"a":1}}]}
            """, "\"CustomData\":\"{\\\"a\\\":1}\",\"HasExpirationTime\":true,\"Expiration\":{\"Year\":0,\"Month\":0,\"Day\":1,\"Hour\":1,"),

        Of("SyncGameData", VellApi.SyncGameData, "/user/GetGameData.php?device_id=D&bundle_version_code=27",
            """{"game_data":{"version":"1.0.0","bundle_version":"1.0.0.1","random_currency":20,"custom_currency":0,"player_is_in_game":"false"}}""",
            "\"BundleVersion\":\"1.0.0.1\",\"RandomMatchGold\":20,\"CustomMatchGold\":0,\"VersionUrl\":\"\",\"PlayerIsInGame\":false"),
        Of("SetCustomData", () => VellApi.SetCustomData("Deck-List", "[]"), $"/user/AddNewPlayerData.php?{Player}&key=Deck-List&value=[]"),

        Of("SyncMatchHistory", () => VellApi.SyncMatchHistory(0, 10), $"/user/GetMatchHistory.php?{Player}&offset=0&step_count=10",
            """
            [{"matchData":{"MatchId":"m","MatchType":1,"GameTimer":"12.5"},
            "PlayersData":[{"RoleId":"Doctor","ScoreInfos":"[{\"ScoreId\":\"Winner\",\"Score\":1.5}]","Left":true}]}]
            """, "\"ScoreInfos\":[{\"AbilityId\":\"\",\"ScoreId\":\"Winner\",\"Score\":1.5}]"),
        Of("GetMatchResult", () => VellApi.GetMatchResult("m"), $"/user/GetMatchDetail.php?{Player}&match_id=m",
            """
            {"match_result":{"match_detail":{"winner_team":"Mafia","session_length":"21:10"},"players_detail":[
            {"display_name":"a","referral_id":"u1","role":"Doctor","team":"Citizen","leaved":"True",
            "actions":[{"Name":"n","Score":3,"Accuracy":0.5,"Type":"t"}]},
            {"display_name":"b","referral_id":"u2","role":"Unknown","team":"WatchMan"}]}}
            """, "\"WatchMen\":[{\"DisplayName\":\"b\",\"UniqId\":\"u2\""),
    ];

    public static IEnumerable<TheoryDataRow<string>> Names => cases.Select(static known => new TheoryDataRow<string>(known.Name));

    [Theory]
    [MemberData(nameof(Names))]
    public void AnOperationSendsItsFormAndAnswersWhateverComesBack(string name)
    {
        var (_, operation, form, response, expected) = Array.Find(cases, known => known.Name == name)!;
        client.SignIn();
        client.Server.Requests.Clear();

        client.Reply = $$"""{"error_code":0,"response":{{response.Replace("@profile", BackendClient.Profile("u1", "مهسا"))}}}""";
        var good = Answer(operation);
        Assert.Equal(form, Form());
        Assert.Contains(expected, good);
        Assert.DoesNotContain("\"Success\":false", good);

        client.Reply = """{"error_code":"107","response":{}}""";
        Refused(107, operation);
        const string empty = """{"error_code":0,"response":{}}""";
        foreach (var reply in new[] { "<html>", "[]", "{}", """{"error_code":"x","response":{}}""", " ", response == "{}" ? "" : empty })
        {
            client.Reply = reply;
            Refused(1, operation);
        }
        client.Server.Dispose();
        Refused(1, operation);
        Assert.DoesNotContain("secret", client.Log.ToString());
    }

    void Refused(int code, Func<Task<object?>> operation)
    {
        var answer = Answer(operation);
        // Some operations give no more than what they bring.
        if (answer is not ("[]" or "null")) Assert.Matches($"^{{\"Success\":false,\"Error(Code)?\":{code}[,}}]", answer);
    }

    string Answer(Func<Task<object?>> operation) =>
        client.Ask(async () => JsonSerializer.Serialize(await operation(), json));

    /// <summary>The form, with what differs from machine to machine left out.</summary>
    string Form()
    {
        var device = client.Process.The<Device>();
        string? mac = null, info = null;
        client.Process.Do(() => (mac, info) = (GetDeviceInfo.GetMacAddress(), GetDeviceInfo.GetDeviceInformation().Serialize()));
        return client.Form.Replace('+', ' ').Replace(info!.Replace('+', ' '), "I").Replace($"mac_address={mac}", "mac_address=M")
            .Replace(device.Id, "D").Replace($"version={device.AppVersion}", "version=V");
    }
}
