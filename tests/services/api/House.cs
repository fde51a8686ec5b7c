using System.Text;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Tarnwick.Services.Api;

namespace Tarnwick.Tests.Services.Api;

/// <summary>The web API without the web, on a clock moved by hand, and players who send it requests.</summary>
sealed class House : IDisposable
{
    static readonly Lazy<ApiContent> written = new(static () => Read(static () => new()));

    readonly string file;

    public House(string? file = null, ApiContent? content = null, Gateway? gateway = null, string hostKey = "", string recordings = "",
        GoogleClient? google = null, string ownDevice = "")
    {
        this.file = file ?? Path.GetTempFileName();
        if (file is null) File.Delete(this.file);
        Backend = new(this.file, content ?? Content, () => Now, (_, text) => Messages.Add(text))
        {
            Gateway = gateway, HostKey = hostKey, MatchFolders = [recordings], Google = google, OwnDevice = ownDevice,
        };
    }

    public static ApiContent Content => written.Value;

    /// <summary>The game's content with the changes that a test makes.</summary>
    public static ApiContent Read(Func<ApiContent> make)
    {
        ApiContent? read = null;
        new GameProcess("content").Do(() => read = make());
        return read!;
    }

    public DateTime Now { get; set; } = new(2026, 1, 1, 12, 0, 0);
    public Tarnwick.Services.Api.Backend Backend { get; }

    /// <summary>Text messages sent to phone numbers.</summary>
    public List<string> Messages { get; } = [];

    /// <summary>The newest code in such a message.</summary>
    public string Code => string.Concat(Messages[^1].Where(char.IsDigit));

    /// <summary>Address from which requests come.</summary>
    public string From { get; set; } = "192.0.2.9";

    /// <summary>Number of players who have signed up.</summary>
    public long Accounts => (long)Run("SELECT count(*) FROM account WHERE NOT is_regular")!;

    /// <summary>Runs a statement in the database.</summary>
    public object? Run(string sql)
    {
        using var books = new SqliteConnection($"Data Source={file};Pooling=False");
        books.Open();
        using var command = books.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    public Reply Send(string path, params (string Name, object Value)[] fields) =>
        Backend.Answer(new(path, fields.ToDictionary(static field => field.Name, static field => $"{field.Value}"), "192.0.2.1:7001", From)
        {
            IsFromHere = From == "127.0.0.1",
        });

    public JsonNode Ask(string tag, params (string Name, object Value)[] fields) => JsonNode.Parse(Send(Content.Paths[tag], fields).Body)!;

    /// <summary>The host opens one of his pages or sends its form, in a browser admitted by a key.</summary>
    public Reply Visit(string page, string key, bool isPost, params (string Name, object Value)[] fields)
    {
        var pass = Backend.Answer(new("host/", new Dictionary<string, string> { ["key"] = key }) { IsFromHere = true }).Headers.FirstOrDefault(static header =>
            header.Name == "Set-Cookie").Value ?? "=;";
        return Backend.Answer(new($"host/{page}", fields.ToDictionary(static field => field.Name, static field => $"{field.Value}"))
        {
            Pass = pass.Split('=', ';')[1], IsPost = isPost,
        });
    }

    /// <summary>The host's page of reports without a recording.</summary>
    public string Complaints(string key) => Encoding.UTF8.GetString(Visit("reports", key, isPost: false).Body);

    /// <summary>Sends a request that may have to wait for other services, as over the web.</summary>
    public async Task<JsonNode> AskInTime(string tag, params (string Name, object Value)[] fields) => JsonNode.Parse((await SendInTime(tag, fields)).Body)!;

    public Task<Reply> SendInTime(string tag, params (string Name, object Value)[] fields) =>
        Backend.AnswerInTime(new(Content.Paths[tag], fields.ToDictionary(static field => field.Name, static field => $"{field.Value}")));

    /// <summary>A new player.</summary>
    public Guest Guest(string name, string? device = null) => new(this, name, device ?? $"device of {name}");

    /// <summary>A player whose phone number and birthday are known, as friends need.</summary>
    public Guest Friend(string name)
    {
        var friend = Guest(name);
        var token = friend.Get("RequestToAuthenticateDevice", ("phone_number", $"0912111{1000 + Accounts}"))["request_token"]!;
        friend.Key = $"{friend.Get("CompleteDeviceAuth", ("request_token", token), ("code", Code))["auth_key"]}";
        friend.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        return friend;
    }

    /// <summary>Books a match that the city wins.</summary>
    public void Play(string match, Guest[] players, params MatchReport[] reports)
    {
        Backend.MatchBegan(
            new()
            {
                MatchId = match, Port = 0,
                UniqIds = [.. players.Select(static player => player.Id)], deviceIds = [.. players.Select(static player => player.Device)],
            },
            new Dictionary<string, string>());
        Backend.MatchEnded(match, new(match, TeamNames.Citizen, 60, 1, true,
        [
            .. players.Select(static (player, at) => new PlayerDetails
            {
                UniqId = player.Id, DisplayName = player.Name, Place = at + 1, CharacterName = CharacterNames.Citizen, Team = TeamNames.Citizen,
            }),
        ], reports));
    }

    /// <summary>Gives a player the number and as many matches as judges need.</summary>
    public Guest Experience(Guest guest)
    {
        Run($"UPDATE account SET phone = ifnull(phone, '0935' || (1000000 + id)) WHERE unique_id = '{guest.Id}'");
        for (var i = 0; i < 10; i++) Play($"{guest.Id} {i}", [guest]);
        return guest;
    }

    /// <summary>Starts another instance of the services with the same data.</summary>
    public House Restart(Gateway? gateway = null, ApiContent? content = null, string recordings = "") =>
        new(file, content, gateway, recordings: recordings) { Now = Now };

    public void Dispose()
    {
        Backend.Dispose();
        foreach (var part in (string[])["", "-wal", "-shm"]) File.Delete(file + part);
    }
}

/// <summary>A player with his phone.</summary>
sealed class Guest
{
    readonly House house;

    public Guest(House house, string name, string device)
    {
        (this.house, Name, Device) = (house, name, device);
        var request = house.Ask("KnockKnock", ("device_id", device), ("auth_key", "-1"));
        SignedUp = house.Ask("RequestToSignup", ("device_id", device), ("display_name", name), ("gender", "Female"), ("age", "20"),
            ("request_key", request["response"]!["device_status"]!["detail"]!["request_key"]!));
        if (Error(SignedUp) != 0) return;
        Key = SignedUp["response"]!["auth_key"]!.GetValue<string>();
        Id = SignedUp["response"]!["profile"]!["display_profile"]!["unique_id"]!.GetValue<string>();
    }

    public string Name { get; }
    public string Device { get; }
    public string Id { get; set; } = "";
    public string Key { get; set; } = "";
    public JsonNode SignedUp { get; }

    public static int Error(JsonNode reply) => reply["error_code"]!.GetValue<int>();

    public JsonNode Ask(string tag, params (string, object)[] fields) => house.Ask(tag, [("device_id", Device), ("unique_id", Id), .. fields]);

    /// <summary>The answer's content.</summary>
    public JsonNode Get(string tag, params (string, object)[] fields)
    {
        var reply = Ask(tag, fields);
        Assert.Equal((tag, 0), (tag, Error(reply)));
        return reply["response"]!;
    }

    public int ErrorOf(string tag, params (string, object)[] fields) => Error(Ask(tag, fields));

    public (int Gold, int Gems) Balance
    {
        get
        {
            var purse = Get("GetCurrency")["currency"]!;
            return (purse["gold"]!.GetValue<int>(), purse["gem"]!.GetValue<int>());
        }
    }

    public void Report(Guest accused, int reason, string place) => Get("AddPlayerReport",
        ("target_entity_type", "Player"), ("target_entity_public_id", accused.Id), ("report_id", reason), ("location", place));

    /// <summary>Unpacks all waiting gifts.</summary>
    public void Unpack()
    {
        foreach (var gift in Get("GetUnpackedGifts")["gifts"]!.AsArray()) Get("ClaimGift", ("gift_id", gift!["id"]!));
    }

    /// <summary>Fields of the request that buys something at its current price.</summary>
    public (string, object)[] Offer(string entry)
    {
        var offer = Get("GetShop")["shop"]!.AsArray().Single(offer => $"{offer!["id"]}" == entry)!;
        return [("store_item_id", entry), ("store_schedule_id", offer["store_schedule_id"]!), ("shop", offer["shop"]!), ("item_id", offer["item_id"]!)];
    }
}
