using System.Text;
using Tarnwick.Tests.Services;

namespace Tarnwick.Tests.Lobby;

/// <summary>A player writes a letter, the host answers on his page, and the player reads the answer where he wrote.</summary>
public sealed class LetterTests : IDisposable
{
    readonly SocialTown town = new();

    public void Dispose() => town.Dispose();

    [Fact]
    public void ALetterIsAnsweredRatedAndClosed()
    {
        var phone = town.Phone("مهسا");
        var picture = Path.Combine(phone.Process.The<DataFolder>().Root, "shot.png");
        phone.Process.Do(() =>
        {
            File.WriteAllBytes(picture, [0x89, (byte)'P', (byte)'N', (byte)'G', 1]);
            phone.Process.Use<Device>(new Album(picture));
        });
        phone.Goto("Support");
        town.Until(() => phone.ShowsText("هنوز نامه‌ای ننوشته‌ای"));
        phone.Tap("New letter");
        phone.Tap("Subject 1");
        phone.Tap("Add file");
        town.Until(() => phone.ShowsText("shot.png"));
        phone.Type("Letter text", "سکه‌هایم نرسید");
        phone.Tap("Send letter");
        town.Until(() => phone.ShowsText("سکه‌هایم نرسید") && phone.ShowsText("با پیوست") && phone.ShowsText("خریدم نرسید"));

        var page = Encoding.UTF8.GetString(town.Books.Visit("letter", SocialTown.Key, isPost: false, ("id", 1)).Body);
        Assert.Contains("سکه‌هایم نرسید", page, StringComparison.Ordinal);
        Assert.Equal("image/png", town.Books.Visit("file", SocialTown.Key, isPost: false, ("id", 1)).Type);
        town.Pass(5);
        town.Books.Visit("letter", SocialTown.Key, isPost: true, ("id", 1), ("text", "رسید؛ ببین!"),
            ("seal", page.Split("name=\"seal\" value=\"")[1].Split('"')[0]));
        // The answer appears while the player has the letter open.
        town.Until(() => phone.ShowsText("رسید؛ ببین!"), 15);

        phone.Tap("Close letter");
        phone.Tap("Star 4");
        phone.Tap("Rate letter");
        town.Until(() => phone.ShowsText("این نامه بسته شده."));
        Assert.DoesNotContain(phone.Seen<Button>(), static button => button.Name == "Send letter");
        var letter = phone.Guest.Get("GetUserConvs")["convs"]![0]!;
        Assert.Equal("4 بسته شده", $"{letter["user_score"]} {letter["status"]}");
        Assert.Empty(town.Errors);
    }

    /// <summary>If the old letter opened instead, the player's next message would go there.</summary>
    [Fact]
    public void SendingANewLetterNeverOpensAnOldOne()
    {
        var phone = town.Phone("مهسا");
        phone.Guest.Get("StartConv", ("title_id", 1), ("content_text", "نامه‌ی پیش"));
        var api = "";
        phone.Process.Do(() => api = DataBaseManager.Urls.BaseUrl);
        using var line = new LossyLine(api);
        phone.Process.Do(() => DataBaseManager.Setup(DataBaseManager.Urls with { BaseUrl = line.Address }));
        phone.Goto("Support");
        phone.Tap("New letter");
        phone.Tap("Subject 1");
        phone.Type("Letter text", "نامه‌ی تازه‌ام");
        line.Loses = "get_convs";
        phone.Tap("Send letter");
        town.Until(() => line.Lost > 0 && !phone.ShowsText("نامه‌ی تازه‌ام"), 20);
        Assert.False(phone.ShowsText("نامه‌ی پیش"));
        Assert.DoesNotContain(phone.Seen<Button>(), static button => button.Name == "Send letter");
    }

    /// <summary>A phone whose owner always chooses the same file.</summary>
    sealed class Album(string file) : Device
    {
        public override Task<string?> ChooseFile() => Task.FromResult<string?>(file);
    }
}
