using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Services.Api;

/// <summary>The web API without the web: a path and a form come in, JSON goes out. One request is answered after the other.</summary>
public sealed partial class Backend : IAccounts, IDisposable
{
    public const string ClipPath = "report/Clip";
    const string Files = "files/";
    internal const string PaymentPage = "pg/StartPay/";

    static readonly string[] folders = [Files, PaymentPage, HostPages.Root];

    static readonly JsonSerializerOptions format = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = true, Converters = { new JsonStringEnumConverter(), new Dates() },
    };

    static readonly TimeSpan pause = TimeSpan.FromMinutes(1);

    readonly Lock gate = new();
    readonly Desk desk;
    readonly Tallies tallies;
    readonly MatchBook matches;
    readonly Boards boards;
    readonly Reviews reviews;
    readonly Presence presence = new();
    readonly Friends friends;
    readonly Groups groups;
    readonly Chats chats;
    readonly Notices notices;
    readonly Conduct conduct;
    readonly Support support;
    readonly Troubles troubles;
    readonly HostPages host;
    readonly Shop shop;
    readonly Offers offers;
    readonly Payments payments;
    readonly Invoices invoices;
    readonly Dictionary<string, Func<Request, object?>> routes;
    DateTime settled;

    /// <param name="clock">The time where the players are.</param>
    /// <param name="send">Brings a text message to a telephone or an address.</param>
    public Backend(string file, ApiContent content, Func<DateTime> clock, Action<string, string> send)
    {
        desk = new(new Store(file), content, clock);
        conduct = new(desk);
        tallies = new(desk);
        matches = new(desk, conduct, tallies);
        boards = new(desk);
        notices = new(desk, presence);
        var words = new Words(desk);
        friends = new(desk, conduct, presence, notices, words);
        groups = new(desk, new(desk), conduct, presence, friends, notices, words);
        chats = groups.Chats = new(desk, presence, friends, groups, notices, words);
        reviews = new(desk, conduct, new(desk));
        (support, troubles) = (new(desk), new(desk));
        host = new(desk, support, reviews, troubles);
        (shop, offers, payments) = (new(desk), new(desk), new(desk));
        invoices = new(desk, shop, offers, payments);
        routes = Routes(send);
        desk.Store.Within(boards.SeatRegulars);
    }

    /// <summary>The service by which players talk outside of matches. Without one they are silent there.</summary>
    public TalkSettings? Talk { private get; init; }

    /// <summary>All that a request can ask for, by the tags that phones know.</summary>
    Dictionary<string, Func<Request, object?>> Routes(Action<string, string> send)
    {
        var (names, features, rewards, gifts) = (new DisplayNames(desk), new Features(desk), new Rewards(desk), new Gifts(desk));
        var (referrals, news, achievements) = (new Referrals(desk), new Announcements(desk), new Achievements(desk, tallies));
        var codes = new OneTimeCodes(desk, send);
        var google = new GoogleAccounts(codes);
        var profiles = new Profiles(desk, names, shop, rewards, matches, tallies, conduct);
        var door = new SignIn(desk, codes, google, names, profiles);
        var known = new Dictionary<string, Func<Request, object?>>
        {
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
            ["Logout"] = For(door.SignOut),
            ["ForgetAccount"] = For(door.SignOut),
            ["DeActiveDeviceOnAccount"] = For(door.SignOut),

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
            // Phones fetch the support's files from here too.
            ["GetBpsRange"] = form => form["data_id"].Length == 0 ? profiles.Bands()
                : support.File(Identify(form["public_id"], form["private_id"]) ?? throw new Refusal(VellErrorCode.FileNotExist), form),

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
            ["GetMatchScoreData"] = _ => matches.ScoreTable(),
            // Matches have their places built in.
            ["GetMatchRankData"] = _ => new { data = Array.Empty<object>() },
            ["GetLeaderBoards"] = For((_, _) => boards.List()),
            ["GetLeaderBoard"] = For(boards.Get),
            ["GetLastRoundStartInfo"] = For((me, _) => boards.LastRound(me)),

            ["GetPlayerFeatureAccessList"] = For((me, _) => features.List(me)),
            ["CheckAccessFeatureForPlayer"] = For(features.Check),
            ["GetRemainingReports"] = For((me, _) => conduct.Remaining(me)),
            ["AddPlayerReport"] = For(features.Needs("Report", conduct.Report)),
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

            ["OpenSocialLine"] = Social((me, form) => new { host = form.Host.Split(':')[0], port = Lines.Port, secure = Lines.IsSecure, ticket = presence.Ticket(me.Id, desk.Now) }),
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
            ["RegisterInAppError"] = form => troubles.Hear(form, Identify(form["unique_id"], form["device_id"])),
            ["RegisterInAppCustomError"] = form => troubles.HearNamed(form, OfDevice(form["device_id"])),
        };
        Func<Request, object?> Social(Func<Account, Request, object?> answer) => For(features.Needs("EnterSocial", (me, form) =>
        {
            conduct.Refuse(me, "Limit Access Social feature");
            return answer(me, form);
        }));
        var paths = new Dictionary<string, Func<Request, object?>>
        {
            [ClipPath] = For(reviews.Clip), ["pg/rest/WebGate/PaymentRequest.json"] = InPlay(payments.Request), [Files] = news.File, [PaymentPage] = InPlay(payments.Pay),
            ["pg/rest/WebGate/PaymentVerification.json"] = InPlay(payments.Verify), ["landing/"] = static form => Pages.GoBack(form, ""),
            ["market/package_purchase"] = InPlay(payments.Visit), [HostPages.Root] = host.Answer,
        };
        // Where real money is paid, no page sells the same for none.
        Func<Request, object?> InPlay(Func<Request, Reply> page) => form => payments.Gateway is null ? page(form) : Reply.Missing;
        foreach (var (tag, path) in desk.Content.Paths)
            if (known.TryGetValue(tag, out var answer)) paths[path] = answer;
            // What phones may tell, and nobody acts on.
            else if (!path.StartsWith("server/", StringComparison.Ordinal)) paths.TryAdd(path, static _ => null);
        return paths;
    }

    /// <summary>A request of the player whose id and device come with it.</summary>
    Func<Request, object?> For(Func<Account, Request, object?> answer) => form =>
    {
        var (device, id) = (form["device_id"], form["unique_id"]);
        if (device.Length == 0 || id.Length == 0) throw new Refusal(VellErrorCode.AccessDenied);
        return answer(Identify(id, device) ?? throw new Refusal(VellErrorCode.UnAuthenticated), form);
    };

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

    /// <summary>Lets whoever runs the house read what players write to it; without one nobody does.</summary>
    public string HostKey { init => host.Key = value; }

    /// <summary>Where matches leave what was said and reported: a folder for each.</summary>
    public string Recordings { init => reviews.Sweep(value); }

    /// <summary>Where players pay real money. Without it they pay on a page of the house, where none moves.</summary>
    public Gateway? Gateway
    {
        init
        {
            payments.Gateway = value;
            if (value is not null) payments.ForgetOpen();
        }
    }

    /// <summary>The same, after asking whoever else must be asked. Others are answered meanwhile.</summary>
    public async Task<Reply> AnswerInTime(Request request) =>
        payments.Gateway is null || await Inquire(payments.Gateway, request) ? Answer(request) : Write(VellErrorCode.AliveInvoiceWithUnknownStatus, null);

    /// <summary>Finds out at the gateway what a player says that he paid; false while nobody can tell.</summary>
    async Task<bool> Inquire(Gateway gateway, Request request)
    {
        if (request.Path != desk.Content.Paths["RequestToCompleteInvoice"] && request.Path != desk.Content.Paths["RestorePurchase"]) return true;
        int[] prices;
        lock (gate) prices = Identify(request["unique_id"], request["device_id"]) is { } me ? invoices.PricesFor(me, request) : [];
        foreach (var price in prices)
        {
            if (await gateway.IsPaid(request["token"], price) is not { } isPaid) return false;
            if (!isPaid) continue;
            lock (gate) desk.Store.Within(() => payments.Learn(request["token"], price));
            return true;
        }
        return true;
    }

    public Reply Answer(Request request)
    {
        if (!routes.TryGetValue(NameOf(request.Path), out var route))
            return request.Path.TrimStart('/').StartsWith("server/", StringComparison.Ordinal) ? Write(VellErrorCode.AccessDenied, null) : Reply.Missing;
        lock (gate)
        {
            try
            {
                Settle();
                Reply? reply = null;
                desk.Store.Within(() =>
                {
                    var response = route(request);
                    // What it tells is read from the database while it is written.
                    reply = response as Reply ?? Write(VellErrorCode.Ok, response);
                });
                TellNews();
                return reply!;
            }
            catch (Refusal refusal) { return Write(refusal.Code, refusal.Response); }
            finally { presence.Forget(); }
        }
    }

    /// <summary>The path by which a request is known: its own, or that of its folder.</summary>
    public static string NameOf(string path) => Array.Find(folders, folder => path.StartsWith(folder, StringComparison.Ordinal)) ?? path;

    /// <summary>The answer when there is none.</summary>
    public static Reply Problem { get; } = Write(VellErrorCode.BackendProblem, null);

    static Reply Write(VellErrorCode code, object? response) =>
        new(JsonSerializer.SerializeToUtf8Bytes(new { error_code = (int)code, response = response ?? new { } }, format));

    /// <summary>Nothing here runs by a timer: what is due happens when somebody next asks, whatever becomes of his request.</summary>
    void Settle()
    {
        if (desk.Now - settled < pause) return;
        desk.Store.Within(() =>
        {
            matches.Settle();
            reviews.Settle();
            support.Settle();
            boards.Settle();
        });
        settled = desk.Now;
    }

    public bool Knows(string uniqId, string deviceId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PlayerAccount? account)
    {
        lock (gate)
        {
            var me = Identify(uniqId, deviceId);
            account = null;
            if (me is null) return false;
            var medal = desk.Content.LevelOf(me.Score);
            var (shown, selected) = groups.Shown(me.Id);
            account = new(
                me.Name, medal.Medal, medal.Level, !conduct.IsBarred(me.Id, Conduct.Ranked) && matches.CanPay(me), JsonSerializer.Serialize(shown, format), selected, friends.OutfitOf(me.Id));
            return true;
        }
    }

    public void MatchBegan(MatchData match, IReadOnlyDictionary<string, string> company)
    {
        lock (gate) desk.Store.Within(() => matches.Begin(match, company));
    }

    public void MatchEnded(string matchId, MatchOutcome? outcome)
    {
        lock (gate) desk.Store.Within(() => matches.End(matchId, outcome));
    }

    public bool IsFull { set => matches.IsFull = value; }

    public void Show(IReadOnlyList<OpenLobby> lobbies)
    {
        lock (gate) matches.Lobbies = lobbies;
    }

    public void Dispose()
    {
        payments.Gateway?.Dispose();
        // Somebody may still be waiting for his answer.
        lock (gate) desk.Store.Dispose();
    }

    sealed class Dates : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString(Store.DateFormat, CultureInfo.InvariantCulture));
    }
}
