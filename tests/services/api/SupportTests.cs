namespace Tarnwick.Tests.Services.Api;

public sealed class SupportTests : IDisposable
{
    readonly House house = new();

    public void Dispose() => house.Dispose();

    [Fact]
    public void ALetterIsAnsweredAndOnlyItsWriterCanReadIt()
    {
        var (guest, other) = (house.Guest("مهسا"), house.Guest("بابک"));
        Assert.Equal(403, Guest.Error(house.Ask("GetConvDetail", ("key", "guess"))));
        Assert.Equal(4, house.Ask("GetConvDetail", ("key", House.Content.SupportKey))["response"]!["conv_detail"]!["titles"]!.AsArray().Count);
        Assert.Equal(0, guest.ErrorOf("StartConv", ("title_id", 1), ("content_text", "کجاست؟")));
        string Status() => $"{guest.Get("GetUserConvs")["convs"]![0]!["status"]}";
        string[] Letters() => [.. guest.Get("GetConvTickets", ("conv_id", 1))["tickets"]!.AsArray().Select(static letter => $"{letter!["content_text"]}")];
        Assert.Equal("منتظر جواب", Status());
        house.Now = house.Now.AddSeconds(20);
        Assert.Equal("جواب آمد", Status());
        Assert.Equal(["کجاست؟", House.Content.Subjects[0].Answer], Letters());

        foreach (var tag in (string[])["GetConvTickets", "SendTicketToConv", "CloseConv", "ScoreConv"])
            Assert.Equal(403, other.ErrorOf(tag, ("conv_id", 1), ("content_text", "من هم")));
        Assert.Equal(0, guest.ErrorOf("SendTicketToConv", ("conv_id", 1), ("content_text", "هنوز نه")));
        house.Now = house.Now.AddMinutes(1);
        Assert.Equal(House.Content.Subjects[^1].Answer, Letters()[^1]);
        Assert.Equal((0, 403), (guest.ErrorOf("CloseConv", ("conv_id", 1), ("score", 5)), guest.ErrorOf("SendTicketToConv", ("conv_id", 1), ("content_text", "؟"))));
        Assert.Equal("بسته شده", Status());
    }

    /// <summary>The host's answer appears where the player wrote, and markup in a letter has no effect on the host's page.</summary>
    [Fact]
    public void TheHostReadsAndAnswersLetters()
    {
        using var house = new House(hostKey: "a key of the house");
        var (guest, other) = (house.Guest("مهسا"), house.Guest("بابک"));
        byte[] picture = [0x89, (byte)'P', (byte)'N', (byte)'G', 1, 2, 3];
        void Write(string name, byte[] file)
        {
            var fields = new Dictionary<string, string>
            {
                ["device_id"] = guest.Device, ["unique_id"] = guest.Id, ["title_id"] = "1", ["content_text"] = "<img src=x onerror=alert(1)>",
            };
            var answer = house.Backend.Answer(new(House.Content.Paths["StartConv"], fields) { File = (name, file) });
            Assert.Equal(0, Guest.Error(System.Text.Json.Nodes.JsonNode.Parse(answer.Body)!));
        }
        Write("shot.png", picture);
        Write("evil.html", "<script>alert(1)</script>"u8.ToArray());
        string Page(string page, params (string, object)[] fields) =>
            System.Text.Encoding.UTF8.GetString(house.Visit(page, "a key of the house", isPost: false, fields).Body);
        Assert.Contains("● خریدم نرسید", Page(""), StringComparison.Ordinal);
        var letter = Page("letter", ("id", 1));
        Assert.Contains("&lt;img src=x onerror=alert(1)&gt;", letter, StringComparison.Ordinal);
        Assert.Equal(
            ("image/png", "application/octet-stream"),
            (house.Visit("file", "a key of the house", false, ("id", 1)).Type, house.Visit("file", "a key of the house", false, ("id", 2)).Type));
        Assert.Equal((403, 403, 404),
            (house.Visit("", "guess", false).Status, house.Visit("file", "guess", false, ("id", 1)).Status, this.house.Visit("", "", false).Status));

        var seal = letter.Split("name=\"seal\" value=\"")[1].Split('"')[0];
        house.Visit("letter", "a key of the house", isPost: true, ("id", 1), ("text", "همین حالا درستش کردم."), ("seal", seal));
        house.Now = house.Now.AddHours(1);
        string[] Letters() => [.. guest.Get("GetConvTickets", ("conv_id", 1))["tickets"]!.AsArray()
            .Select(static letter => $"{letter!["is_mine"]} {letter["content_file"]} {letter["content_text"]}")];
        Assert.Equal(["true 1 <img src=x onerror=alert(1)>", "false  همین حالا درستش کردم."], Letters());
        // Once a person has answered, no automatic answer comes.
        guest.Get("SendTicketToConv", ("conv_id", 1), ("content_text", "دمت گرم"));
        house.Now = house.Now.AddHours(1);
        Assert.Equal("true  دمت گرم", Letters()[^1]);

        // Players trusted by the host may judge before they have played ten matches.
        bool MayJudge(Guest who) => who.Get("CheckAccessFeatureForPlayer", ("feature", "ReviewCase"))["result"]!.GetValue<bool>();
        Assert.False(MayJudge(guest));
        Assert.Contains("هدیه: ترازوی داور", Page("letter", ("id", 1)), StringComparison.Ordinal);
        for (var i = 0; i < 2; i++) house.Visit("perk", "a key of the house", isPost: true, ("id", 1), ("item", "judge"), ("seal", seal));
        Assert.Contains("هدیه دادی: ترازوی داور", Page("letter", ("id", 1)), StringComparison.Ordinal);
        Assert.Equal(404, house.Visit("perk", "a key of the house", isPost: true, ("id", 1), ("item", "0"), ("seal", seal)).Status);
        Assert.Single(guest.Get("GetUnpackedGifts")["gifts"]!.AsArray());
        guest.Unpack();
        Assert.Equal((true, false), (MayJudge(guest), MayJudge(other)));

        string File(Guest who) =>
            $"{house.Ask("DownloadTicketing", ("private_id", who.Device), ("public_id", who.Id), ("data_id", 1))["response"]!["file_info"]?["file"]}";
        Assert.Equal((Convert.ToBase64String(picture), ""), (File(guest), File(other)));
    }

    [Fact]
    public void AStrangerWithManyAccountsHidesNoFriendsLetterAndSendsFewFiles()
    {
        using var house = new House(hostKey: "a key of the house");
        void Write(Guest guest, string from, bool hasFile = false) => house.Backend.Answer(new(
            House.Content.Paths["StartConv"],
            new Dictionary<string, string> { ["device_id"] = guest.Device, ["unique_id"] = guest.Id, ["title_id"] = "1", ["content_text"] = "سلام" },
            From: from)
        {
            File = hasFile ? ("shot.png", [1]) : null,
        });
        Write(house.Guest("مهسا"), "friend");
        for (var i = 0; i < 20; i++)
        {
            var guest = house.Guest($"غریبه {i}");
            for (var sent = 0; sent < 20; sent++) Write(guest, "stranger", hasFile: sent < 5);
        }
        Assert.Contains("مهسا", System.Text.Encoding.UTF8.GetString(house.Visit("", "a key of the house", isPost: false).Body), StringComparison.Ordinal);
        Assert.InRange((long)house.Run("SELECT count(*) FROM attachment")!, 5, 20);
    }

    [Fact]
    public void TheHostsKeyCannotBeGuessedWithoutEnd()
    {
        using var house = new House(hostKey: "a key of the house");
        int Try(string key, string from, string pass = "") =>
            house.Backend.Answer(new("host/", new Dictionary<string, string> { ["key"] = key }, From: from) { Pass = pass }).Status;
        var pass = house.Backend.Answer(new("host/", new Dictionary<string, string> { ["key"] = "a key of the house" }, From: "host"))
            .Headers.Single(static header => header.Name == "Set-Cookie").Value.Split('=', ';')[1];
        for (var i = 0; i < 50; i++) Assert.Equal(403, Try($"guess {i}", "stranger"));
        Assert.Equal((403, 303, 303), (Try("a key of the house", "stranger"), Try("a key of the house", "host"), Try("a key of the house", "stranger", pass)));
    }

    [Fact]
    public void ErrorReportsFromPhonesAreLimited()
    {
        using var house = new House(hostKey: "a key of the house");
        var guest = house.Guest("مهسا");
        void Tell(string from, string text) => house.Backend.Answer(new(
            House.Content.Paths["RegisterInAppCustomError"], new Dictionary<string, string>
            {
                ["device_id"] = guest.Device, ["error_name"] = "CrashReport", ["description"] = text, ["version"] = "1.2",
                ["device_info"] = $$"""{"Device Model":"linux-x64","Device unique identifier":"{{guest.Device}}"}""",
            }, From: from));
        string Page() => System.Text.Encoding.UTF8.GetString(house.Visit("errors", "a key of the house", isPost: false).Body);
        Tell("a", "same");
        Tell("b", "same");
        Tell("b", "</pre><script>");
        var page = Page();
        Assert.Contains("۲ بار", page, StringComparison.Ordinal);
        Assert.Contains($"linux-x64</bdi>، <bdi>{guest.Id}", page, StringComparison.Ordinal);
        Assert.Contains("&lt;/pre&gt;&lt;script&gt;", page, StringComparison.Ordinal);
        Assert.DoesNotContain(guest.Device, page, StringComparison.Ordinal);
        for (var i = 0; i < 50; i++) Tell("flood", $"{i}");
        Assert.Equal(12, Page().Split("<article>").Length - 1);
        for (var i = 0; i < 700; i++) Tell($"{i}", $"{i} {new string('x', 9000)}");
        Assert.InRange(Page().Split("<article>").Length - 1, 12, 200);
        // The newest ones are kept.
        Assert.Contains("699 x", Page(), StringComparison.Ordinal);
        Assert.InRange((long)house.Run("SELECT count(*) FROM trouble")!, 200, 500);
        Assert.True(Page().Length < 200 * 10_000);
    }

    [Fact]
    public void TheServicesProvideNewsAndPictures()
    {
        var guest = house.Guest("مهسا");
        Assert.Empty(guest.Get("GetNews")["news"]!.AsArray());
        house.Backend.MatchBegan(new() { MatchId = "m", Port = 0, UniqIds = [guest.Id], deviceIds = [guest.Device] }, new Dictionary<string, string>());
        house.Backend.MatchEnded("m", new("m", TeamNames.Citizen, 60, 1, true, [new() { UniqId = guest.Id, CharacterName = CharacterNames.Citizen }], []));
        var news = guest.Get("GetNews")["news"]!.AsArray().Single()!;
        Assert.Equal("New http://192.0.2.1:7001/api/files/pictures/open", $"{news["status"]} {news["image_url"]}");
        Assert.Equal("image/png", house.Send("files/pictures/open").Type);
        Assert.Equal(404, house.Send("files/pictures/../../backend").Status);
        Assert.Equal(0, guest.ErrorOf("SeenNews", ("news_id", 1)));
        Assert.Equal("Seen", $"{guest.Get("GetNews")["news"]![0]!["status"]}");

        int Hints() => guest.Get("GetHints")["hints"]!["player_hints"]!.AsArray().Count;
        Assert.Equal((1, 0, 0), (Hints(), guest.ErrorOf("ReachHint", ("id", 1)), Hints()));

        var bundle = house.Ask("GetAssetBundleVersion")["response"]!["download_status"]![0]!;
        using var zip = new System.IO.Compression.ZipArchive(new MemoryStream(house.Send("files/assetbundle").Body));
        Assert.Equal(bundle["size"]!.GetValue<int>(), house.Send("files/assetbundle").Body.Length);
        Assert.NotNull(zip.GetEntry("outfits/Rahim.json"));
    }
}
