namespace Tarnwick.Tests.Services.Api;

public sealed class SupportTests : IDisposable
{
    readonly House house = new();

    public void Dispose() => house.Dispose();

    [Fact]
    public void ALetterIsAnsweredAfterAWhileAndReadByItsWriterAlone()
    {
        var (guest, other) = (house.Guest("مهسا"), house.Guest("بابک"));
        Assert.Equal(403, Guest.Error(house.Ask("GetConvDetail", ("key", "guess"))));
        Assert.Equal(4, house.Ask("GetConvDetail", ("key", House.Content.SupportKey))["response"]!["conv_detail"]!["titles"]!.AsArray().Count);
        Assert.Equal(0, guest.Try("StartConv", ("title_id", 1), ("content_text", "کجاست؟")));
        string Status() => $"{guest.Get("GetUserConvs")["convs"]![0]!["status"]}";
        string[] Letters() => [.. guest.Get("GetConvTickets", ("conv_id", 1))["tickets"]!.AsArray().Select(static letter => $"{letter!["content_text"]}")];
        Assert.Equal("منتظر جواب", Status());
        house.Now = house.Now.AddSeconds(20);
        Assert.Equal("جواب آمد", Status());
        Assert.Equal(["کجاست؟", House.Content.Subjects[0].Answer], Letters());

        foreach (var tag in (string[])["GetConvTickets", "SendTicketToConv", "CloseConv", "ScoreConv"])
            Assert.Equal(403, other.Try(tag, ("conv_id", 1), ("content_text", "من هم")));
        Assert.Equal(0, guest.Try("SendTicketToConv", ("conv_id", 1), ("content_text", "هنوز نه")));
        house.Now = house.Now.AddMinutes(1);
        Assert.Equal(House.Content.Subjects[^1].Answer, Letters()[^1]);
        Assert.Equal((0, 403), (guest.Try("CloseConv", ("conv_id", 1), ("score", 5)), guest.Try("SendTicketToConv", ("conv_id", 1), ("content_text", "؟"))));
        Assert.Equal("بسته شده", Status());
    }

    [Fact]
    public void NewsAndPicturesComeFromTheHouse()
    {
        var guest = house.Guest("مهسا");
        Assert.Empty(guest.Get("GetNews")["news"]!.AsArray());
        house.Backend.MatchBegan(new() { MatchId = "m", Port = 0, UniqIds = [guest.Id], deviceIds = [guest.Device] }, new Dictionary<string, string>());
        house.Backend.MatchEnded("m", new("m", TeamNames.Citizen, 60, 1, true, [new() { UniqId = guest.Id, CharacterName = CharacterNames.Citizen }], []));
        var news = guest.Get("GetNews")["news"]!.AsArray().Single()!;
        Assert.Equal("New http://192.0.2.1:7001/api/files/pictures/open", $"{news["status"]} {news["image_url"]}");
        Assert.Equal("image/png", house.Send("files/pictures/open").Type);
        Assert.Equal(404, house.Send("files/pictures/../../backend").Status);
        Assert.Equal(0, guest.Try("SeenNews", ("news_id", 1)));
        Assert.Equal("Seen", $"{guest.Get("GetNews")["news"]![0]!["status"]}");

        var bundle = house.Ask("GetAssetBundleVersion")["response"]!["download_status"]![0]!;
        using var zip = new System.IO.Compression.ZipArchive(new MemoryStream(house.Send("files/assetbundle").Body));
        Assert.Equal(bundle["size"]!.GetValue<int>(), house.Send("files/assetbundle").Body.Length);
        Assert.NotNull(zip.GetEntry("outfits/Rahim.json"));
    }
}
