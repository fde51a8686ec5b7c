using System.Text;

namespace Tarnwick.Services.Api;

// The table of requests.
public sealed partial class Backend
{
    /// <summary>The handler of each request, by the tag that phones know.</summary>
    Dictionary<string, Func<Request, object?>> Routes()
    {
        var (names, features, rewards, gifts) = (new DisplayNames(desk), new Features(desk), new Rewards(desk), new Gifts(desk));
        var (referrals, news, achievements) = (new Referrals(desk), new Announcements(desk), new Achievements(desk, tallies));
        var profiles = new Profiles(desk, names, shop, rewards, matches, tallies, conduct);
        var door = new SignIn(desk, codes, google, names, profiles);
        var known = new Dictionary<string, Func<Request, object?>>
        {
            // Any answer shows that the services are running.
            ["ProjectStatus"] = static _ => null,
            ["KnockKnock"] = door.Knock,
            ["RequestToSignup"] = door.SignUp,
            ["RequestToTutorialSignup"] = door.SignUpByTutorial,
            ["GoogleSignup"] = door.SignUpWithGoogle,
            ["Signup"] = door.SignUpOld,
            ["DirectSignin"] = door.Direct,
            ["Login"] = door.Login,
            ["RequestToSignin"] = door.Request,
            ["RequestToForceSignin"] = door.Force,
            ["CompleteSignin"] = door.Complete,
            ["RequestToRecoveryAccount"] = For(door.Recover),
            ["RequestToAuthenticateDevice"] = For(door.BindPhone),
            ["CompleteDeviceAuth"] = For(door.CompleteBinding),
            ["RequestToAuthenticateDeviceWithGoogle"] = For(door.BindGoogle),
            ["RecoveryAccountWithGoogle"] = door.RecoverWithGoogle,
            ["RecoveryAccountWithGoogle_InGame"] = door.RecoverWithGoogle,
            ["GoogleAuth"] = google.Choose,
            ["Logout"] = ForLeaver(door.SignOut),
            ["ForgetAccount"] = ForLeaver(door.Forget),
            ["DeActiveDeviceOnAccount"] = ForLeaver(door.Forget),

            ["GetProfile"] = For((me, _) => profiles.Get(me)),
            ["GetOtherProfile"] = For(profiles.Other),
            ["UpdateDisplayName"] = For((me, form) =>
            {
                var renamed = profiles.Rename(me, form);
                friends.TellFriends(desk.Find(me.Id));
                return renamed;
            }),
            ["CompleteProfile"] = For(profiles.Complete),
            ["SetProfileAge"] = For(profiles.SetAge),
            ["CompleteProfileAge"] = For(profiles.SetBirthDate),
            ["AddNewPlayerData"] = For(profiles.Keep),
            ["AddPlayerStoreScore"] = For(profiles.Rate),
            ["GetBpsRange"] = GetBandsOrFile,

            ["GetCurrency"] = For((me, _) => new { currency = desk.Book.Currency(me) }),
            ["GetInventory"] = For((me, _) => new { inventory = desk.Book.Inventory(me) }),
            ["GetShop"] = For((_, _) => new { shop = shop.List() }),
            ["TryToBuy"] = For(shop.Buy),
            ["GetStorePackages"] = For((_, _) => invoices.Packages()),
            ["RequestToCreateInvoice"] = For(invoices.Create),
            ["RequestToCompleteInvoice"] = For(invoices.Complete),
            ["RestorePurchase"] = For(invoices.Restore),
            ["SyncOffers"] = For(offers.List),
            ["GetUnpackedGifts"] = For((me, _) => gifts.List(me)),
            ["ClaimGift"] = For(gifts.Unpack),
            ["ClaimGiftCode"] = For(gifts.UseCode),
            ["VersionGift"] = For(gifts.ForVersion),
            ["GetDailyRewards"] = For(rewards.Daily),
            ["ClaimDailyRewards"] = For(rewards.ClaimDaily),
            ["GetSpinners"] = For((_, _) => new { spinners = rewards.Wheels() }),
            ["SpinRequest"] = For(rewards.Spin),
            ["GetRewards"] = For((me, _) => achievements.List(me)),
            ["ConsumeReward"] = For(achievements.Consume),
            ["GetCoolDowns"] = For((me, _) => new { cooldowns = rewards.Cooldowns(me) }),
            ["TakeRewardRequest"] = For(rewards.Take),
            ["GetReferrals"] = For((me, _) => referrals.Get(me)),
            ["RegisterReferral"] = For(referrals.Register),
            ["ClaimReferralReward"] = For(referrals.ClaimStep),
            ["ClaimReferralFinalReward"] = For((me, _) => referrals.ClaimFinal(me)),

            ["GetGameData"] = form => new { game_data = matches.GameData(OfDevice(form["device_id"]), form) },
            ["GetMatchMaker"] = For(matches.FindBalancer),
            ["GetLobbies"] = For(matches.ListLobbies),
            ["GetLastSessionData"] = For(matches.GetLast),
            ["RemoveLastSession"] = For(matches.Leave),
            ["GetMatchHistory"] = For(matches.History),
            ["GetMatchResult"] = For(matches.Result),
            ["GetPlayerTotalScore"] = form => new Reply(Encoding.UTF8.GetBytes($"{desk.AccountAtTable(form["referral_id"]).Score}"), "text/plain"),
            // Watchers get their list from the load balancer.
            ["GetMatchesInProgress"] = static _ => null,
            ["GetMatchScoreData"] = _ => matches.ScoreTable(),
            // Phones have the rewards for ranks built in.
            ["GetMatchRankData"] = _ => new { data = Array.Empty<object>() },
            ["GetLeaderBoards"] = For((_, _) => boards.List()),
            ["GetLeaderBoard"] = For(boards.Get),
            ["GetLastRoundStartInfo"] = For((me, _) => boards.LastRound(me)),

            ["GetPlayerFeatureAccessList"] = For((me, _) => features.List(me)),
            ["CheckAccessFeatureForPlayer"] = For(features.Check),
            ["GetRemainingReports"] = For((me, _) => conduct.Remaining(me)),
            ["AddPlayerReport"] = For(features.Needs(FeatureName.REPORT, (me, form) => conduct.Report(me, form, matches.Lobbies))),
            ["GetEntityLimits"] = For((me, _) => conduct.Limits(me)),
            ["GetPlayerLimits"] = For((me, _) => conduct.Reports(me)),
            ["PlayerCommitment"] = For((me, _) => conduct.Commit(me)),
            ["PullReport"] = For(reviews.Pull),
            ["SendReportReview"] = For(reviews.Judge),
            ["ClaimReviewReward"] = For((me, _) => reviews.Claim(me)),
            ["SyncReportPoolInfo"] = For(reviews.Sync),
            ["ProtestToReportResult"] = For(reviews.Protest),

            ["RequestToCreateGroup"] = Social(groups.Create),
            ["RequestToUpgradeGroup"] = Social(groups.Upgrade),
            ["RequestGroupFullUpdate"] = Social(groups.Update),
            ["RequestToRemoveGroup"] = Social(groups.Remove),
            ["RequestToUpdateGroupField"] = Social(groups.UpdateField),
            ["GetGroupUpgradeCost"] = Social(groups.UpgradeCost),
            ["GetGroupUpdatesCost"] = For((_, _) => groups.UpdatesCost()),

            ["OpenSocialLine"] = Social((me, form) => new
            {
                host = form.Host.Split(':')[0], port = ServerAddress.Port, secure = ServerAddress.IsSecure, ticket = presence.Ticket(me.Id, desk.Now),
            }),
            ["GetFriends"] = Social(friends.List),
            ["FriendRequest"] = Social(friends.Act),
            ["InviteFriends"] = Social((me, form) => friends.Invite(me, form, matches.Lobbies)),
            ["GetGroups"] = Social(groups.Of),
            ["FindGroups"] = Social(groups.Search),
            ["GetGroupUsers"] = Social(groups.Users),
            ["GroupRequest"] = Social(groups.Act),
            ["SelectGroup"] = Social(groups.Choose),
            ["JoinChannel"] = Social(chats.Join),
            ["LeaveChannel"] = Social(chats.Leave),
            ["WriteMessage"] = Social(chats.Write),
            ["GetMessages"] = Social(chats.History),
            ["DeleteMessage"] = Social(chats.Delete),
            ["GetNotices"] = Social((me, _) => notices.List(me)),
            ["DeleteNotices"] = Social(notices.Delete),

            ["GetNews"] = For(news.News),
            ["SeenNews"] = For(news.SeeNews),
            ["GetHints"] = For((me, _) => news.Hints(me)),
            ["ReachHint"] = For(news.ReachHint),
            ["GetTips"] = _ => news.Tips(),
            ["GetStaticInfo"] = _ => news.Texts(),
            ["GetInGameLinks"] = news.Links,
            ["GetFeaturesFlag"] = _ => news.Flags(),
            ["GetFilters"] = _ => news.Filters(),
            ["GetAssetBundleVersion"] = news.Bundles,
            ["GetAccountingData"] = For((me, form) => new { accounting_data = new { communication_lines = TalkLines(me.UniqueId, form.Host) } }),
            ["WhatsMyIp"] = static form => new { public_ip = form.From },
            ["PublicIp"] = static form => Reply.Page($"Current IP Address: {form.From}"),

            ["GetConvDetail"] = support.Subjects,
            ["GetUserConvs"] = For((me, _) => support.List(me)),
            ["GetConvTickets"] = For(support.Read),
            ["StartConv"] = For(support.Start),
            ["SendTicketToConv"] = For(support.Send),
            ["CloseConv"] = For(support.Close),
            ["ScoreConv"] = For(support.Rate),
            ["RegisterInAppError"] = form => troubles.Record(form, Identify(form["unique_id"], form["device_id"])),
            ["RegisterInAppCustomError"] = form => troubles.ReportNamed(form, OfDevice(form["device_id"])),
        };
        // Behaviour ranges and support files share this address. A request for a file has a "data_id".
        object GetBandsOrFile(Request form) => form["data_id"].Length > 0 ? GetSupportFile(form) : profiles.Bands();
        Func<Request, object?> Social(Func<Account, Request, object?> answer) => For(features.Needs(FeatureName.ENTER_SOCIAL, (me, form) =>
        {
            conduct.Refuse(me, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE);
            return answer(me, form);
        }));
        var paths = new Dictionary<string, Func<Request, object?>>
        {
            [ClipPath] = For(reviews.Clip),
            [Files] = news.File,
            [HostPages.Root] = host.Answer,
            ["pg/rest/WebGate/PaymentRequest.json"] = InPlay(payments.Request),
            ["pg/rest/WebGate/PaymentVerification.json"] = InPlay(payments.Verify),
            [PaymentPage] = InPlay(payments.Pay),
            ["market/package_purchase"] = InPlay(payments.Visit),
            ["landing/"] = static form =>
                Pages.GoBack(form, $"Authority={Uri.EscapeDataString(form["Authority"])}&Status={Uri.EscapeDataString(form["Status"])}"),
        };
        // The pages for play money are closed if there is a real gateway.
        Func<Request, object?> InPlay(Func<Request, Reply> page) => form => payments.Gateway is null ? page(form) : Reply.Missing;
        foreach (var (tag, path) in desk.Content.Paths)
            if (known.TryGetValue(tag, out var answer)) paths[path] = answer;
        return paths;
    }

    /// <summary>Identifies the player by the id and device that come with a request.</summary>
    Func<Request, object?> For(Func<Account, Request, object?> answer) => form =>
    {
        var (device, id) = (form["device_id"], form["unique_id"]);
        if (device.Length == 0 || id.Length == 0) throw new Refusal(VellErrorCode.AccessDenied);
        return answer(Identify(id, device) ?? throw new Refusal(VellErrorCode.UnAuthenticated), form);
    };

    /// <summary>Like <see cref="For"/>, for leaving an account: a device that has already left it gets the same answer again.</summary>
    Func<Request, object?> ForLeaver(Func<Account, Request, object?> answer) => form =>
        form["device_id"].Length > 0 && form["unique_id"].Length > 0 && OfDevice(form["device_id"]) is null ? null : For(answer)(form);

    object GetSupportFile(Request form) =>
        support.File(Identify(form["public_id"], form["private_id"]) ?? throw new Refusal(VellErrorCode.FileNotExist), form);

    IEnumerable<object> TalkLines(string uniqId, string host)
    {
        if (Talk?.LineOf(uniqId, host.Split(':')[0]) is { } line)
            yield return new { server_uri = line.ServerUrl, token_issuer = line.Issuer, domain = line.Domain, token_key = line.TokenKey };
    }

    Account? Identify(string uniqId, string deviceId) => desk.Store.First<Account>($"""
        SELECT account.* FROM device JOIN account ON account.id = account WHERE device_id = {deviceId} AND unique_id = {uniqId} AND NOT signed_out
        """);

    Account? OfDevice(string deviceId) => desk.Store.First<Account>($"""
        SELECT account.* FROM device JOIN account ON account.id = account WHERE device_id = {deviceId} AND NOT signed_out
        """);
}
