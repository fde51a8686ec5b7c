using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Backend;

/// <summary>Each operation that posts a form: what it sends, and how it treats a good reply, a refusal, garbage and silence.</summary>
public sealed class OperationTests : IDisposable
{
    const string Player = "device_id=D&unique_id=u1", Client = $"{Player}&version=V";
    const string Device = "device_id=D&device_info=I&version=V&release_store=bazaar", Program = $"{Device}&bundle_identity=tarnwick&mac_address=M";

    static readonly JsonSerializerOptions json = new() { IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly BackendClient client = new();

    public void Dispose() => client.Dispose();

    /// <param name="Form">Path and fields that the phone sends.</param>
    /// <param name="Response">A good reply.</param>
    /// <param name="Answer">Part of the result, as JSON.</param>
    sealed record Case(string Name, Func<Task<object?>> Operation, string Form, string Response = "{}", string Answer = "");

    static Case Of<T>(string name, Func<Task<T>> operation, string form, string response = "{}", string answer = "") =>
        new(name, async () => await operation(), form, response, answer);

    const string Profile = """{"profile":@profile}""", ProfileRead = "\"DisplayName\":\"مهسا\",\"Score\":40";
    const string Login = """{"auth_key":"k","profile":@profile}""", Key = "\"AuthKey\":\"k\"";
    const string Token = """{"request_token":"t"}""", TokenRead = "\"RequestToken\":\"t\"";

    const string Reward = """
        [{"id":"r","group":"g","type":"t","title":"a","description":"b","cur_points":1,"max_points":3,"claimed":0,"rewards":[{"reward":"0","value":5}]}]
        """;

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
        Of("Login", VellApi.Login, $"/user/Login.php?{Program}&F", Profile),
        Of("SignUp", () => VellApi.SignUp("ن"), $"/user/Signup.php?{Device}&display_name=ن", Profile),
        Of("Logout", VellApi.Logout, $"/user/Logout.php?{Player}&login_public_ip=&current_public_ip=&release_store=bazaar&version=V"),

        Of("SendRequestToInGameRecovery", () => VellApi.SendRequestToInGameRecovery("0912"),
            $"/user/RequestToRecoveryAccount.php?{Program}&unique_id=u1&phone_number=0912", Token, TokenRead),
        Of("SendRequestToInGameRecoveryWithGoogle", () => VellApi.SendRequestToInGameRecoveryWithGoogle("g"),
            $"/user/GoogleRecoveryInGame.php?{Device}&bundle_version=tarnwick&access_token=g", Profile),
        Of("SendRequestToRecoveryWithGoogle", () => VellApi.SendRequestToRecoveryWithGoogle("g"),
            $"/user/GoogleRecovery.php?{Device}&bundle_version=tarnwick&access_token=g", Profile),
        Of("SendRequestToAuthDevice", () => VellApi.SendRequestToAuthDevice("0912"),
            $"/user/RequestToAuthenticateDevice.php?{Device}&unique_id=u1&bundle_identity=tarnwick&phone_number=0912", Token, TokenRead),
        Of("SendRequestToAuthDeviceWithGoogle", () => VellApi.SendRequestToAuthDeviceWithGoogle("g"),
            $"/user/RequestToAuthenticateDeviceWithGoogle.php?{Device}&unique_id=u1&bundle_identity=tarnwick&access_token=g"),
        Of("CompleteDeviceAuth", () => VellApi.CompleteDeviceAuth("t", "48217"),
            $"/user/CompleteDeviceAuth.php?{Device}&unique_id=u1&request_token=t&code=48217", Login, Key),
        Of("ForgetAccount", VellApi.ForgetAccount, $"/user/test/ForgetAccount.php?{Player}"),
        Of("DeActiveDeviceOnAccount", VellApi.DeActiveDeviceOnAccount, $"/user/test/DeActiveDeviceOnAccount.php?{Player}"),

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

        Of("SyncShop", VellApi.SyncShop, $"/user/GetShop.php?{Client}",
            """
            {"shop":[{"id":1,"store_schedule_id":2,"item_id":3,"item_version":"v","catalog":"c","shop":"s","gem":5,"gold":"50","money":0,"off":25,
            "purchase_currency":"GO","remaining_time":"30:05:09","cosmetic_color":{"r":1,"g":0,"b":0,"a":1}}]}
            """,
            "\"CosmeticColor\":{\"Red\":255,\"Green\":0,\"Blue\":0,\"Alpha\":255},\"CosmeticText\":\"\",\"Prices\":{\"GE\":5,\"GO\":50,\"RM\":0,\"OF\":25}"),
        Of("TryToBuyItem", () => VellApi.TryToBuyItem("1", "2", "s", "3", "r"),
            $"/user/TryToBuy.php?{Client}&store_item_id=1&store_schedule_id=2&shop=s&item_id=3&request_id=r"),
        Of("CreateInvoice", () => VellApi.CreateInvoice("1", 4), $"/user/Purchase/RequestToCreateInvoice.php?{Client}&store_item_id=1&market_id=4",
            """{"invoice_info":{"invoice_id":"77"}}""", "\"InvoiceId\":77"),
        Of("Purchase", () => VellApi.Purchase(77, "t"), $"/user/Purchase/RequestToCompleteInvoice.php?{Client}&invoice_id=77&token=t"),
        Of("RestorePurchase", () => VellApi.RestorePurchase(4, "t"), $"/user/Purchase/RestorePurchase.php?{Client}&market_id=4&token=t"),
        Of("GetStorePackages", () => VellApi.GetStorePackages(4), $"/user/public/GetStorePackages.php?{Player}&market_id=4",
            """{"packages":[{"internal_id":1,"store_package_id":"p"}]}""", """[{"InternalId":"1","StorePackageId":"p"}]"""),
        Of("SyncGifts", VellApi.SyncGifts, $"/user/GetUnpackedGifts.php?{Player}",
            """{"gifts":[{"id":1,"gift_type":"g","item_type":"t","item_id":"i","item_catalog":"c","amount":"x"}]}""",
            "{\"GiftId\":\"1\",\"GiftType\":\"g\",\"ItemType\":\"t\",\"ItemId\":\"i\",\"Catalog\":\"c\",\"Amount\":0}"),
        Of("ClaimGift", () => VellApi.ClaimGift("1"), $"/user/ClaimGift.php?{Player}&gift_id=1"),
        Of("ClaimGiftCode", () => VellApi.ClaimGiftCode("نوروز"), $"/user/ClaimGiftCode.php?{Player}&gift_code=نوروز"),
        Of("CheckVersionGift", () => VellApi.CheckVersionGift(32), $"/user/Version/VersionGift.php?{Player}&bundle_version_code=32"),
        Of("SpinRoulette", () => VellApi.SpinRoulette(2), $"/user/spinner/SpinRequest.php?{Player}&spinner_id=2",
            """{"spin_result":{"spinner_id":2,"slot":5}}""", "\"Slot\":5"),
        Of("FreeRouletteAds", () => VellApi.FreeRouletteAds("7"), $"/user/TakeRewardRequest.php?{Player}&reward_id=7"),
        Of("SyncCoolDown", VellApi.SyncCoolDown, $"/user/GetCoolDowns.php?{Player}",
            """{"cooldowns":[{"id":1,"name":"FreeGold","status":"active","next_use_on":"2021-12-01 10:00:00","now":"2021-12-01 09:58:30"}]}""",
            "\"Active\":false,\"Date\":{\"Year\":0,\"Month\":0,\"Day\":0,\"Hour\":0,\"Minute\":1,\"Second\":30,"),
        Of("SyncRewards", VellApi.SyncRewards, $"/user/GetRewards.php?{Player}", $$"""{"reward":{{Reward}}}""", "\"MaxPoints\":3,\"Claimed\":false,"),
        Of("TakeReward", () => VellApi.TakeReward(new("r", "g", "t", "", "", 3, 3, false, [])),
            $"/user/ConsumeReward.php?{Player}&reward_id=r&reward_group=g&reward_type=t", $$"""{"consume_reward":true,"reward":{{Reward}}}""",
            "\"Consume\":true"),
        Of("SyncOffers", VellApi.SyncOffers, $"/user/GetOffers.php?{Client}",
            """
            {"offers":[{"id":1,"item_id":"i","store_item_id":"p","image_url":"u","subtotal_price":200,"total_price":150,
            "expire_at":"2022-02-03 08:00:00","now":"2022-01-01 00:00:00"}]}
            """, "\"SubTotalPrice\":200,\"TotalPrice\":150,"),
        Of("GetDailyRewards", () => VellApi.GetDailyRewards(force: true, "daily"), $"/user/public/GetDailyRewards.php?{Player}&tag=daily",
            """
            {"login_count_day":2,"max_login_count":7,"rewards":[{"Day":1,"item_id":"GO","Value":50,"description":"d","tag":"daily",
            "ItemCatalog":"Currency","ItemClass":"Normal","ItemType":"Gold","Claimed":1}]}
            """, "\"Day\":1,\"ItemId\":\"GO\",\"Value\":50,\"Description\":\"d\",\"Tag\":\"daily\",\"ItemCatalog\":\"Currency\",\"ItemClass\":\"Normal\",\"ItemType\":\"Gold\",\"Claimed\":true"),
        Of("ClaimDailyReward", () => VellApi.ClaimDailyReward("daily", 2), $"/user/public/ClaimDailyReward.php?{Player}&tag=daily&day=2"),
        Of("GetReferrals", VellApi.GetReferrals, $"/user/referral/GetReferrals.php?{Player}",
            """
            {"referral_info":{"referral_code":"c","count_data":{"current":1,"max":5},
            "access_data":{"access":1,"start_date":"2022-01-01 10:00:00","duration":3,"now_date":"2022-01-02 12:30:00"},
            "final_reward":{"item_id":"i","amount":10,"available":"True"},
            "referrals_data":[{"ref_display_name":"n","ref_parameter_value":2,"steps":[{"id":1,"status":"Reached","parameter_value":1,"item_id":0,"amount":50}]}],
            "next_step_reward":[]}}
            """,
            "\"FinalRewardAmount\":\"10\",\"FinalRewardAvailable\":true,\"AccessToAddReferralRemainingTime\":{\"Year\":0,\"Month\":0,\"Day\":1,\"Hour\":21,\"Minute\":30,"),
        Of("AddReferral", () => VellApi.AddReferral("c"), $"/user/referral/RegisterReferral.php?{Player}&target_unique_id=c"),
        Of("ClaimReferralStepReward", () => VellApi.ClaimReferralStepReward(1),
            $"/user/referral/ClaimReferralReward.php?{Player}&player_referral_step_id=1"),
        Of("ClaimReferralFinalReward", VellApi.ClaimReferralFinalReward, $"/user/referral/ClaimReferralFinalReward.php?{Player}"),

        Of("SyncGameData", VellApi.SyncGameData, "/user/GetGameData.php?device_id=D&bundle_version_code=27",
            """
            {"game_data":{"version":"1.0.0","bundle_version":"1.0.0.1","random_currency":20,"custom_currency":0,"rename_currency":15,
            "player_is_in_game":"false"}}
            """,
            "\"BundleVersion\":\"1.0.0.1\",\"RandomMatchGold\":20,\"CustomMatchGold\":0,\"RenameGems\":15,\"VersionUrl\":\"\",\"PlayerIsInGame\":false"),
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
            """, "\"Access\":true,\"Conditions\":[{\"EngName\":\"a\",\"FaName\":\"آ\",\"CurrentValue\":\"3\",\"TargetValue\":\"10\",\"Operator\":3,\"Pass\":false}]"),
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
            "{\"MatchId\":\"m\",\"Ip\":\"10.0.0.1\",\"ServerPort\":1,\"PlayerPort\":2,\"GamePort\":3,\"VoicePort\":0,\"BrokenOff\":false}"),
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

        Of("AddPlayerReport", () => VellApi.AddPlayerReport("Player", "u2", 3, "Lobby"),
            $"/user/reportsystem/AddReport.php?{Player}&target_entity_type=Player&target_entity_public_id=u2&report_id=3&location=Lobby"),
        Of("GetReportsLeft", VellApi.GetReportsLeft, $"/user/GetRemainingReports.php?{Player}",
            """{"remaining_reports":{"solo_remaining_report":3,"ingame_remaining_report":1}}""", "{\"SoloReportRemaining\":3,\"InGameReportsRemaining\":1}"),
        Of("SyncReports, where there are none", VellApi.SyncReports, $"/user/GetPlayerLimits.php?{Client}", """{"reports":""}""", "\"ReportsInfo\":[]"),
        Of("SyncReports", VellApi.SyncReports, $"/user/GetPlayerLimits.php?{Client}",
            """
            {"reports":[{"report_id":1,"report_case_id":-1,"report_reason_id":3,"now_time":"2024-03-01 10:00:00","limits":[
            {"limit_detail":"{\"id\":1,\"name\":\"n\",\"limit_type\":\"t\",\"status\":\"s\"}",
            "conditions":[{"id":2,"name":"c","current_value":1,"target_value":5,"created_at":"2024-03-01 18:30:00"}]}]}]}
            """, "{\"Id\":1,\"Name\":\"n\",\"Type\":\"t\",\"Status\":\"s\",\"ConditionsInfo\":[{\"Id\":2,\"Name\":\"c\",\"CurrentValue\":1,\"TargetValue\":5,"),
        Of("GetEntityLimitReportJobs", () => VellApi.GetEntityLimitReportJobs("Player", "u1"),
            $"/user/reportsystem/GetEntityLimits.php?{Player}&target_entity_type=Player&target_entity_public_id=u1",
            """
            {"entity_report_data":{"limits":[{"report_job_id":1,"report_id":2,"reason_id":3,"reason_name":"r","job_id":4,"job_name":"Limit Rename","impact_type":"i",
            "status":"s","remaining_minutes":5,"now":"2024-03-01 10:00:00","expire_at":"2024-03-02 12:30:00"}],
            "entity_commitment_data":{"first_violation_case_id":6,"first_violation_reason":"-1","commitment_status":"Unknown","limits_check_list":"a,b"}}}
            """, "\"CommitmentStatus\":\"Unknown\",\"LimitsCheckList\":\"a,b\",\"CheckList\":[\"a\",\"b\"]"),
        Of("PlayerViolationCommitment", VellApi.PlayerViolationCommitment, $"/user/reportsystem/PlayerCommitment.php?{Player}"),
        Of("SyncReportPoolInfo", VellApi.SyncReportPoolInfo, $"/report/SyncReportPoolInfo.php?{Player}",
            """
            {"report_pool":{"public_data":{"in_progress_report":1,"accepts_report":2,"rejects_report":3,"in_progress_case":4,"accepts_case":5,"rejects_case":6,
            "gold_reward_claimed":7,"gem_reward_claimed":8,"energy_reward_claimed":9,"current_reward":10,"current_review_count":11,"max_review_count":12,
            "review_reward_amount":13,"review_reward_type":"GO","protest_count":14,"storage_url":"u"},
            "private_data":[{"id":1,"reason_id":3,"unique_id":"u2","name":"n","role":"Doctor","status":"s"}],
            "received_reports":[{"id":1,"reason_id":3,"data_id":4,"role":"Doctor","status":"s","protest_status":"p","red_alert_number":5,"open_at":"o","close_at":"c"}]}}
            """, "\"CharacterName\":4,\"ReportReason\":3,\"State\":\"s\"}],\"OwnReportsInfo\":[{\"Id\":\"1\""),
        Of("PullReport", VellApi.PullReport, $"/report/RequestForReportReview1.php?{Player}",
            """
            {"report_pool":{"report_id":1,"status":"s","protest_status":"p","report_reason_id":3,"report_reason_title":"t","data_id":4,"reviewer_id":5,
            "accused_role":"Doctor","accused_place_number":6,"turn":7,"storage_url":"u"}}
            """, "\"AccusedRole\":\"Doctor\",\"AccusedPlaceNumber\":\"6\",\"Turn\":7,"),
        Of("SendReportReview", () => VellApi.SendReportReview("1", "4", "5", 2),
            $"/report/SubmitReportReviewResult1.php?{Player}&report_id=1&data_id=4&reviewer_id=5&option=2"),
        Of("ClaimReviewReward", VellApi.ClaimReviewReward, $"/report/ClaimReviewReward.php?{Player}", """{"result":true}""", "\"CanClaim\":true"),
        Of("ProtestToReportResult", () => VellApi.ProtestToReportResult(42), $"/report/RequestForReportReviewAgain.php?{Player}&report_id=42",
            """{"request_response":{"result":"Registered"}}""", "\"Result\":\"Registered\""),

        Of("RequestToCreateGroup", () => VellApi.RequestToCreateGroup("s", "n", "d", "a", "fa", false),
            $"/user/social/group/GroupCreate.php?{Player}&social_id=s&group_name=n&group_description=d&group_avatar=a&group_language=fa&group_is_open=False"),
        Of("RequestToUpgradeGroup", () => VellApi.RequestToUpgradeGroup("s", "g", 2),
            $"/user/social/group/GroupUpgrade.php?{Player}&social_id=s&group_id=g&group_level=2"),
        Of("RequestToUpdateGroup", () => VellApi.RequestToUpdateGroup("s", "g", "name", "n"),
            $"/user/social/group/GroupUpdate.php?{Player}&social_id=s&group_id=g&field_name=name&field_value=n"),
        Of("GroupFullUpdate", () => VellApi.GroupFullUpdate("s", "g", "n", "d", "a", "fa", true),
            $"/user/social/group/GroupFullUpdate.php?{Player}&social_id=s&group_id=g&name=n&description=d&avatar=a&language=fa&open=True"),
        Of("RequestToRemoveGroup", () => VellApi.RequestToRemoveGroup("s", "g"), $"/user/social/group/GroupRemove.php?{Player}&social_id=s&group_id=g"),
        Of("GetGroupUpgradeCost", () => VellApi.GetGroupUpgradeCost("s", "g", 3),
            $"/user/social/group/GetGroupUpgradeCost.php?{Player}&social_id=s&group_id=g&group_level=3",
            """
            {"upgrade_data":{"cost":{"currency_name":"GE","currency_value":50},"current_group_data":{"level":3,"max_member":30,"can_create_lobby_by_group_tag":"False"},
            "next_group_data":{"level":4,"max_member":40,"can_create_lobby_by_group_tag":"True"}}}
            """, "\"CurrentGroupLabeledLobby\":false,\"NextGroupLevel\":4,\"NextGroupMaxMember\":40,\"NextGroupLabeledLobby\":true"),
        Of("GetGroupUpdatesCost", () => VellApi.GetGroupUpdatesCost("s", "g", 3),
            $"/user/social/group/GetGroupUpdatesCost.php?{Player}&social_id=s&group_id=g&group_level=3",
            """{"cost":[{"field_name":"name","currency_name":"GE","currency_value":10}]}""",
            "{\"FieldName\":\"name\",\"CurrencyName\":\"GE\",\"CurrencyValue\":10}"),

        Of("GetConversationTitles", VellApi.GetConversationTitles, "/v1/conv/get_conv_titles?key=awordwiththehousekeeper",
            """{"conv_detail":{"titles":[{"id":1,"type":"t","title":"n","response":null}]}}""", "{\"Id\":1,\"Type\":\"t\",\"Title\":\"n\",\"Response\":\"\"}"),
        Of("GetUserConversations", VellApi.GetUserConversations, $"/v1/conv/get_convs?{Player}",
            """
            {"convs":[{"id":1,"title_id":2,"status":"s","user_score":"","open_at":"o","last_ticket_sent_at":"l","closed_at":"c","open_by":"User"}]}
            """, "\"Score\":0,\"CreatedAt\":\"o\",\"LastTicketSentAt\":\"l\",\"ClosedAt\":\"c\",\"OpenBy\":\"User\",\"CanClose\":true"),
        Of("GetConversationTickets", () => VellApi.GetConversationTickets(1), $"/v1/conv/get_conv_tickets?{Player}&conv_id=1",
            """{"tickets":[{"id":1,"conv_id":1,"is_mine":"True","content_text":"t","content_file":"","created_at":"c"}]}""",
            "{\"Id\":1,\"ConvId\":1,\"IsMine\":true,\"ContentText\":\"t\",\"ContentFileId\":\"\",\"SentAt\":\"c\"}"),
        Of("StartConversation", () => VellApi.StartConversation(2, "t"), $"/v1/conv/start_conv?{Player}&title_id=2&content_text=t&content_file=sssd"),
        Of("SendTicketToConversation", () => VellApi.SendTicketToConversation(1, "t"),
            $"/v1/conv/send_ticket_to_conv?{Player}&conv_id=1&content_text=t&content_file=content_file"),
        Of("CloseConversation", () => VellApi.CloseConversation(1, 5), $"/v1/conv/close_conv?{Player}&conv_id=1&score=5"),
        Of("ScoreConversation", () => VellApi.ScoreConversation(1, 5), $"/v1/conv/score_conv?{Player}&conv_id=1&score=5"),
        Of("SendErrorToServer", () => Done(VellApi.SendErrorToServer(EnumError.PlayerSilenced, "Match", "m")),
            $"/user/RegisterInAppError.php?{Player}&device_model={RuntimeInformation.RuntimeIdentifier}&error=PlayerSilenced&scene=Match&message=m"),
        Of("SendErrorToServer by name", () => Done(VellApi.SendErrorToServer("n", "Lobby", "d")),
            $"/user/RegisterInAppCustomError.php?device_id=D&device_info=I&version=V&release_store=bazaar&error_name=n&scene_name=Lobby&description=d"),
    ];

    static async Task<object?> Done(Task task)
    {
        await task;
        return null;
    }

    public static IEnumerable<TheoryDataRow<string>> Names => cases.Select(static known => new TheoryDataRow<string>(known.Name));

    [Theory]
    [InlineData("", false)]
    [InlineData("{}", false)]
    [InlineData("{\"is_ban\":\"False\"}", false)]
    [InlineData("{\"is_ban\":\"True\",\"ban_type\":\"t\",\"report_reason_id\":4,\"report_reason_title\":\"r\",\"remaining_time\":\"02:30:00\"}", true)]
    public void OnlyAClearBanStatusBans(string status, bool isBan) => new GameProcess("phone").Do(() =>
    {
        var read = BanInfo.Read(status);
        Assert.Equal(isBan ? (true, 4, "r", 9000) : (false, 0, "", 0), (read.IsBan, read.ReasonId, read.ReasonTitle, read.RemainingTime.TotalSeconds));
    });

    [Fact]
    public void TheServicesKnowEachOperation()
    {
        using var house = new House();
        Assert.All(cases, known => Assert.NotEqual(404, house.Send(known.Form.Split('?')[0][1..]).Status));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void AnOperationSendsItsFormAndHandlesAnyReply(string name)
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
        // Some operations return only their data, and no error.
        if (answer is not ("[]" or "null")) Assert.Matches($"^{{\"Success\":false,\"Error(Code)?\":{code}[,}}]", answer);
    }

    string Answer(Func<Task<object?>> operation) =>
        client.Ask(async () => JsonSerializer.Serialize(await operation(), json));

    /// <summary>The first request without the values that depend on the machine.</summary>
    string Form()
    {
        var device = client.Process.The<Device>();
        CustomStringDataHandler info = new();
        client.Process.Do(() => info = GetDeviceInfo.GetDeviceInformation());
        var (mac, facts) = (info.data.Find(static fact => fact.key == "Mac Address")?.value,
            string.Join('&', info.data.Select(static fact => $"{fact.key}={fact.value}")));
        return client.Form.Replace('+', ' ').Replace(info.Serialize().Replace('+', ' '), "I").Replace(facts.Replace('+', ' '), "F")
            .Replace($"mac_address={mac}", "mac_address=M")
            .Replace(device.Id, "D").Replace($"version={device.AppVersion}", "version=V");
    }
}
