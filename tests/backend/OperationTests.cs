using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Tests.Backend;

/// <summary>Every operation that posts: what it sends, and what it makes of a good reply, a refusal, garbage and silence.</summary>
public sealed class OperationTests : IDisposable
{
    const string Player = "device_id=D&unique_id=u1", Client = $"{Player}&version=V";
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

        Of("SyncLinks", VellApi.SyncLinks, $"/user/GetInGameLinks.php?{Client}", """{"link_infos":[{"tag":"social_port","url":7001}]}""",
            """[{"Tag":"social_port","Url":"7001"}]"""),
        Of("SyncAccountingData", VellApi.SyncAccountingData, $"/user/GetAccountingData.php?{Player}",
            """{"accounting_data":{"communication_lines":[{"server_uri":"s","token_issuer":"i","domain":"d","token_key":"secret"}]}}""",
            """[{"ServerUrl":"s","Issuer":"i","Domain":"d","TokenKey":"secret"}]"""),
        Of("GetPublicIp", VellApi.GetPublicIp, $"/user/WhatsMyIp.php?{Player}", """{"public_ip":"10.0.0.1"}""", "\"PublicIp\":\"10.0.0.1\""),
        Of("GetFeatureAccessList", VellApi.GetFeatureAccessList, $"/user/Authorize/GetPlayerFeatureAccessList.php?{Player}",
            """
            {"feature_access_list":[{"eng_feature":"Queue","fa_feature":"صف","access":1,"conditions":[
            {"eng_name":"a","fa_name":"آ","user_value":"3","target_value":10,"operator":"GTEQ"},{"eng_name":"b","fa_name":"ب","user_value":"3","target_value":10,"operator":"gteq"}]}]}
            """, "\"Access\":true,\"Conditions\":[{\"EngName\":\"a\",\"FaName\":\"آ\",\"CurrentValue\":\"3\",\"TargetValue\":\"10\",\"Operator\":3}]"),
        Of("AccessToFeature", () => VellApi.AccessToFeature(FeatureName.QUEUE), $"/user/Authorize/CheckAccessFeatureForPlayer.php?{Player}&feature=Queue",
            """{"result":"True"}""", "\"Result\":true"),
        Of("SyncFeatureFlags", VellApi.SyncFeatureFlags, $"/user/feature/GetFeaturesStatus.php?{Client}",
            """{"features_status":[{"feature":"Referral","status":"2","content":[{"key":"k","value":"v"}]}]}""",
            "\"Feature\":\"Referral\",\"Status\":2,\"Told\":[{\"Key\":\"k\",\"Value\":\"v\"}],\"Contents\":{\"k\":\"v\"}"),
        Of("CheckForDownload", () => VellApi.CheckForDownload("5", "linux"),
            "/user/GetAssetBundleVersion1.php?device_id=D&app_version=V&asset_bundle_version=5&build_target=linux",
            """{"download_status":[{"name":"n","version":"v","download_url":"u","file_name":"f.zip","file_type":"zip","size":350}]}""",
            "\"DownloadURL\":\"u\",\"FileName\":\"f.zip\",\"FileType\":\"zip\",\"Size\":350}"),
        Of("DownloadFile", () => VellApi.DownloadFile(1, 2), "/user/get/GetBpsRange.php?private_id=D&public_id=u1&identifier=1&data_id=2",
            """{"file_info":{"file":"AQI=","type":"image","format":"png"}}""", "\"Format\":\"png\",\"Data\":\"AQI=\""),

        Of("SyncNews", VellApi.SyncNews, $"/user/GetNews.php?{Client}",
            """{"news":[{"id":7,"status":"Seen","image_url":"i","behavior_type":1,"behavior_data":"Store","type":"Force"}]}""",
            "\"BehaviorType\":1,\"BehaviorData\":\"Store\",\"Type\":2,\"Seen\":true"),
        Of("SeenNews", () => VellApi.SeenNews("7", "Open"), $"/user/SeenNews.php?{Player}&news_id=7&interact=Open"),
        Of("SyncTips", VellApi.SyncTips, $"/user/GetTips.php?{Player}", """{"tips_data":{"show_period":30,"tips":[{"id":1,"title":"t","description":"d"}]}}""",
            "{\"ShowPeriod\":30,\"TipsInfo\":[{\"Id\":1,\"Title\":\"t\",\"Description\":\"d\"}]}"),
        Of("SyncStaticInfo", VellApi.SyncStaticInfo, $"/user/GetStaticInfo.php?{Player}",
            """{"static_info":{"warning_light":{"steps_text":[{"step_text":"a"},{"step_text":"b"}],"violations_text":"v","impact_text":"i"}}}""",
            "{\"ViolationsText\":\"v\",\"StepsText\":[{\"StepText\":\"a\"},{\"StepText\":\"b\"}],\"ImpactText\":\"i\"}"),
        Of("SyncHints", VellApi.SyncHints, $"/user/GetHints.php?{Player}",
            """{"hints":{"player_hints":"[{\"id\":1,\"tag\":\"a\",\"scene\":\"s\"}]","public_hints":[{"id":2,"tag":"b","scene":"s","version":3}]}}""",
            "{\"Id\":2,\"Tag\":\"b\",\"SceneName\":\"s\",\"Version\":\"3\",\"Type\":\"Public\",\"Reached\":false}"),
        Of("SyncFilter", VellApi.SyncFilter, "/user/GetFilters.php?device_id=D&version=V",
            """{"filter_info":{"version":4,"filters":[{"type":"Text","elements":["w"]},{"type":"Image","elements":[1]}]}}""",
            "\"Filters\":[{\"Type\":\"Text\",\"Words\":[\"w\"]}]"),

        Of("SyncLastMatch", VellApi.SyncLastMatch, $"/user/GetLastSessionData.php?{Player}",
            """{"last_match_data":{"match_id":"m","ip":"10.0.0.1","server_port":"1","player_port":2,"game_port":3,"voice_port":"x"}}""",
            "{\"MatchId\":\"m\",\"Ip\":\"10.0.0.1\",\"ServerPort\":1,\"PlayerPort\":2,\"GamePort\":3,\"VoicePort\":0}"),
        Of("LeaveMatch", () => VellApi.LeaveMatch("m"), $"/user/RemoveLastSession.php?{Player}&match_id=m"),
        Of("SyncLeaderboardsInfo", () => VellApi.SyncLeaderboardsInfo(2), $"/user/get/GetLeaderboards.php?{Player}&age_group=2",
            """
            {"leaderboards":[{"id":1,"name":"n","activation_type":"Always","activation_status":{"active":"True","remaining_hours":"12.5","first_activation":false},
            "prizes":[{"rank":1,"label":"l","prize_item_id":"gem","prize_amount":60}]}]}
            """,
            "\"IsActive\":true,\"FirstActivation\":false,\"RemainingHours\":0,\"Prizes\":[{\"Rank\":1,\"Label\":\"l\",\"PrizeItemId\":\"gem\",\"PrizeAmount\":60}]"),
        Of("GetRoundData", () => VellApi.GetRoundData(5), $"/user/GetLastRoundStartInfo.php?{Player}&round=5",
            """
            {"round_change_info":{"end_at":"2024-03-02 10:00:00","now":"2024-03-01 10:00:00","before_medal":3,"before_medal_degree":2,"before_score":275,
            "after_medal":2,"after_medal_degree":3,"after_score":200,"is_new_player":"false"}}
            """, "\"AfterScore\":200,\"IsNewPlayer\":false,\"Remaining\":{\"Year\":0,\"Month\":0,\"Day\":1,"),
        Of("SyncScoresData", VellApi.SyncScoresData, "/server/GetMatchScoreData.php?device_id=D&version=V",
            """{"scores_data":[{"name":"n","score":3,"gold":2,"max_limit":"abc","description":"d"}]}""",
            "{\"Name\":\"n\",\"Score\":3,\"Gold\":2,\"Limit\":0,\"Description\":\"d\"}"),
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
