using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Services.Api;

/// <summary>The web API without the web: takes a path and a form, returns JSON. Requests are handled one at a time.</summary>
public sealed partial class Backend : IAccounts, IDisposable
{
    public const string ClipPath = "report/Clip";
    const string Files = "files/";
    internal const string PaymentPage = "pg/StartPay/";

    static readonly string[] folders = [Files, PaymentPage, HostPages.Root];

    static readonly JsonSerializerOptions format = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = true,
        Converters =
        {
            // Phones know these enums by number, all others by name.
            new JsonNumberEnumConverter<EnumFriendStatus>(), new JsonNumberEnumConverter<EnumGroupStat>(), new JsonNumberEnumConverter<EnumNotificationCode>(),
            new JsonStringEnumConverter(), new Dates(),
        },
    };

    static readonly TimeSpan settleInterval = TimeSpan.FromMinutes(1);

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
    readonly PaymentDesk payments;
    readonly Invoices invoices;
    readonly OneTimeCodes codes;
    readonly GoogleAccounts google;
    readonly Dictionary<string, Func<Request, object?>> routes;
    DateTime lastSettled;

    /// <param name="clock">Local time of the players.</param>
    /// <param name="send">Sends a text message to a phone number or mail address.</param>
    public Backend(string file, ApiContent content, Func<DateTime> clock, Action<string, string> send)
    {
        desk = new(new ApiStore(file), content, clock);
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
        shop = new(desk);
        offers = new(desk);
        payments = new(desk);
        invoices = new(desk, shop, offers, payments);
        google = new(codes = new(desk, send));
        routes = Routes();
        desk.Store.Within(boards.SeatRegulars);
    }

    /// <summary>The service for talking outside of matches. Without it, players can't talk there.</summary>
    public TalkSettings? Talk { private get; init; }

    /// <summary>
    /// Id of the phone on this machine, which is refused from others. Hosts whom its player has visited may know it: older versions told it to all services.
    /// </summary>
    public string OwnDevice { private get; init; } = "";

    /// <summary>Key to the host's pages. Without one they are closed.</summary>
    public string HostKey { init => host.Key = value; }

    /// <summary>Folders in which matches leave recordings and logs. Old ones are deleted there.</summary>
    public string[] MatchFolders
    {
        init
        {
            reviews.MatchFolders = value;
            reviews.FindMoved();
            reviews.Tidy();
        }
    }

    /// <summary>The payment gateway. Without one, players pay on a page of the services, and no money moves.</summary>
    public Gateway? Gateway
    {
        init
        {
            payments.Gateway = value;
            if (value is not null) payments.ForgetOpen();
        }
    }

    /// <summary>Google's sign-in. Without it, players prove their address by a code that the services send.</summary>
    public GoogleClient? Google { private get; init; }

    /// <summary>Answers a request; asks the payment gateway or Google first if needed. Meanwhile other requests are handled.</summary>
    public async Task<Reply> AnswerInTime(Request request) =>
        Google is not null && request.Path == desk.Content.Paths["GoogleAuth"] ? await ProveByGoogle(Google, request)
        : payments.Gateway is null || await AskGateway(payments.Gateway, request) ? Answer(request)
        : Write(VellErrorCode.AliveInvoiceWithUnknownStatus, null);

    /// <summary>Sends the browser to Google. When it returns from there, sends it on to the program with a proof of our own.</summary>
    async Task<Reply> ProveByGoogle(GoogleClient client, Request request)
    {
        if (request["code"].Length + request["error"].Length == 0)
            return new([], Status: 302, Location: client.PageFor($"{request["state"]} {request["redirect_uri"]}"));
        bool MayAsk()
        {
            lock (gate) return codes.MayAsk(request);
        }
        var who = request["code"].Length > 0 && MayAsk() ? await client.OwnerOf(request["code"]) : null;
        var proof = "";
        lock (gate)
            if (who is not null) desk.Store.Within(() => proof = codes.IssueProof(who));
        var given = request["state"].Split(' ', 2);
        var program = new Dictionary<string, string> { ["state"] = given[0], ["redirect_uri"] = given[^1] };
        return Pages.GoBack(request with { Form = program }, $"code={proof}");
    }

    /// <summary>Asks the gateway whether a player has paid; false if it doesn't answer.</summary>
    async Task<bool> AskGateway(Gateway gateway, Request request)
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

    bool IsStolen(Request request) => OwnDevice.Length > 0 && request.Form.Values.Contains(OwnDevice)
        && !request.IsFromHere && !IpExt.GetIps(Addressfam.IPv4).Contains(request.From);

    public Reply Answer(Request request)
    {
        if (IsStolen(request)) return Write(VellErrorCode.UnAuthenticated, null);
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
                    // Some responses read the database while they are serialised.
                    reply = response as Reply ?? Write(VellErrorCode.Ok, response);
                });
                TellNews();
                return reply!;
            }
            catch (Refusal refusal) { return Write(refusal.Code, refusal.Response); }
            finally { presence.Forget(); }
        }
    }

    /// <summary>The path that identifies a request: its own, or that of its folder.</summary>
    public static string NameOf(string path) => Array.Find(folders, folder => path.StartsWith(folder, StringComparison.Ordinal)) ?? path;

    /// <summary>The reply to a request that has failed.</summary>
    public static Reply Problem { get; } = Write(VellErrorCode.BackendProblem, null);

    static Reply Write(VellErrorCode code, object? response) =>
        new(JsonSerializer.SerializeToUtf8Bytes(new { error_code = (int)code, response = response ?? new { } }, format));

    /// <summary>Does what has become due, before each request: there are no timers here. It stays done even if the request fails.</summary>
    void Settle()
    {
        // The clock may have been set back.
        if ((desk.Now - lastSettled).Duration() < settleInterval) return;
        desk.Store.Within(() =>
        {
            matches.Settle();
            reviews.Settle();
            support.Settle();
            payments.Settle();
            boards.Settle();
        });
        lastSettled = desk.Now;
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
            var years = (int)((me.LastLoginAt - me.CreatedAt.Date).TotalDays / 365);
            account = new(
                me.Name, medal.Medal, medal.Level, !conduct.IsBarred(me.Id, ReportJobName.LIMIT_PLAY_RANKED_MATCH) && matches.CanPay(me),
                JsonSerializer.Serialize(shown, format), selected,
                new(friends.OutfitOf(me.Id), medal.Medal, medal.Level, years), me.AgeGroup, me.Phone is not null);
            return true;
        }
    }

    public void MatchBegan(MatchData match, IReadOnlyDictionary<string, string> regularNames)
    {
        lock (gate) desk.Store.Within(() => matches.Begin(match, regularNames));
    }

    public void MatchEnded(string matchId, MatchOutcome? outcome)
    {
        lock (gate) desk.Store.Within(() =>
        {
            // The match may have ended in a new season, and nobody has asked for anything since.
            boards.Settle();
            matches.End(matchId, outcome);
        });
    }

    public bool IsFull { set => matches.IsFull = value; }

    public void SetOpenLobbies(IReadOnlyList<OpenLobby> lobbies)
    {
        lock (gate) matches.Lobbies = lobbies;
    }

    public void Wrote(string uniqId, string text, IReadOnlyCollection<string> readers)
    {
        lock (gate) conduct.Remember(uniqId, text, readers);
    }

    public void Dispose()
    {
        payments.Gateway?.Dispose();
        Google?.Dispose();
        // Waits for a request that is still being handled.
        lock (gate) desk.Store.Dispose();
    }

    sealed class Dates : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString(ApiStore.DateFormat, CultureInfo.InvariantCulture));
    }
}
