using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

/// <summary>Three phones and the real web API: one player has reported another, and the third may judge.</summary>
public sealed class JudgingTests : IDisposable
{
    const int Collusion = 2;

    readonly SocialTown town = new();
    readonly string clip = Path.GetTempFileName();
    readonly SocialPhone accuser, accused, judge;

    public JudgingTests()
    {
        const int rate = 8000, seconds = 4;
        File.WriteAllBytes(clip, Wav.Write(new float[rate * seconds], rate));
        (accuser, accused, judge) = (town.Phone("شاکی"), town.Phone("متهم"), town.Phone("داور"));
    }

    public void Dispose()
    {
        town.Dispose();
        File.Delete(clip);
    }

    void Accuse() => town.Books.Play("m", [accuser.Guest, accused.Guest],
        new MatchReport(Collusion, accused.Guest.Id, [accuser.Guest.Id], 2, CharacterNames.Doctor, [clip]));

    /// <summary>Opens the screen and closes its first explanations.</summary>
    static void OpenJudging(SocialPhone phone, string page = "")
    {
        phone.Goto("ReportPool");
        phone.Answer("بستن");
        if (page.Length == 0) return;
        phone.Tap(page);
        phone.Answer("بستن");
    }

    [Fact]
    public void AReportLeadsToAPunishmentAndAProtestRevokesIt()
    {
        town.Books.Experience(judge.Guest);
        Accuse();
        OpenJudging(accuser, "Judged reports");
        town.Until(() => accuser.ShowsText("متهم") && accuser.ShowsText("در راه"));
        OpenJudging(accused);
        town.Until(() => accused.ShowsText("پرونده‌ات پاک است"));
        accused.Tap("Back");

        OpenJudging(judge, "Review");
        judge.Tap("Take a case");
        town.Until(() => judge.ShowsText("صندلی دو، دکتر، دور 2"));
        Assert.False(judge.ShowsText("متهم") || judge.ShowsText("شاکی"));
        judge.Tap("Listen");
        town.Until(() => judge.ShowsText("0:02"));
        // The narrator speaks on the same channel.
        judge.Process.Do(() => MasterJobManager.DoJob(new MasterJobSoundPlay(EnumSoundSourceType.Narration, new("other", new float[Sound.Rate * 9], Sound.Rate)))
            .Detach("test"));
        town.Clock.Run(1.5);
        Assert.True(judge.ShowsText("0:04"));
        judge.Tap("Listen from start");
        town.Until(() => judge.ShowsText("0:04"));
        judge.Process.Do(() => judge.Process.Scenes.All<Recording>().First(static one => one.Canvas is not null && one.IsActive).Below<Slider>()
            .Single().Value = .8f);
        town.Until(() => judge.ShowsText("0:01"), .5);
        var record = judge.Seen<Button>().Single(static button => button.Name == "Record verdict");
        Assert.False(record.Interactable);
        judge.Tap("Guilty");
        judge.Tap("Record verdict");
        town.Until(() => judge.ShowsText("یک پرونده بده") && judge.ShowsText("امروز 1 پرونده از 5 تا"));

        // Nobody else judges: after a day one vote is enough.
        town.Pass(2 * 86400);
        accused.Process.Do(() => MasterJobManager.DoJob(new MasterJobSyncReportPoolInfo()).Detach(accused));
        town.Until(() => accused.Seen<MenuButton>().Single(static way => way.Name == "ReportPool").Waiting == 1);
        accused.Goto("ReportPool");
        town.Until(() => accused.ShowsText("تبانی"));
        accused.Tap("Listen");
        town.Until(() => accused.ShowsText("0:02"));
        Assert.Single(Directory.GetFiles(Path.Combine(accused.Process.The<DataFolder>().Root, "OwnCases")));
        accused.Tap("Back");
        // At his first punishment, a player promises to behave, and learns the rest afterwards.
        accused.Tap("Home");
        accused.Tap("Play");
        accused.Tap("Own case of warning");
        town.Until(() => accused.Seen<UiContentReportReceived>() is [{ IsHighlighted: true }]);
        accused.Tap("Back");
        accused.Tap("Home");
        // The play button is locked for some seconds.
        town.Clock.Run(4);
        accused.Tap("Play");
        town.Clock.Run(21);
        accused.Tap("Commit");
        accused.Tap("Play");
        accused.Answer("بیشتر بگو");
        accused.Tap("Own cases of ban");
        town.Until(() => accused.Seen<UiContentReportReceived>() is [{ IsHighlighted: true }]);
        accused.Tap("Protest");
        accused.Answer("اعتراض دارم");
        town.Until(() => accused.ShowsText("سه داور دیگر دارند از نو گوش می‌دهند."));

        foreach (var other in Enumerable.Range(0, 3).Select(i => town.Books.Experience(town.Member($"داور {i}"))))
        {
            var pulled = other.Get("PullReport")["report_pool"]!;
            Assert.Equal("ReviewAgain", $"{pulled["protest_status"]}");
            other.Get("SendReportReview", ("report_id", pulled["report_id"]!), ("reviewer_id", pulled["reviewer_id"]!), ("option", 1));
        }
        accused.ClosePopup();
        accused.Tap("Back");
        accused.Goto("ReportPool");
        town.Until(() => accused.ShowsText("حق با تو بود"));
        Assert.Empty(accused.Guest.Get("GetEntityLimits")["entity_report_data"]!["limits"]!.AsArray());
        // From now on he can play again.
        accused.Tap("Back");
        accused.Tap("Home");
        accused.Tap("Play");
        town.Until(() => accused.Seen<QueueView>() is [{ IsVisible: true }]);
        Assert.Empty(town.Errors);
    }

    /// <summary>Lets the host find the accused guilty.</summary>
    void Uphold()
    {
        var seal = System.Text.Encoding.UTF8.GetString(town.Books.Visit("reports", SocialTown.Key, isPost: false).Body)
            .Split("name=\"seal\" value=\"")[1].Split('"')[0];
        town.Books.Visit("reports", SocialTown.Key, isPost: true, ("id", 1), ("guilty", 1), ("seal", seal));
    }

    /// <summary>Without a recording, judges can't judge.</summary>
    [Fact]
    public void ReportsWithoutARecordingGoToTheHost()
    {
        town.Books.Play("m", [accuser.Guest, accused.Guest]);
        accuser.Process.Do(() => OtherPlayer.OfferReport(accused.Guest.Id, 20, "Match_Result").Detach(accuser));
        accuser.Answer("گزارش بده");
        town.Until(() => accuser.ShowsText("پیش صاحب قهوه‌خانه است"));
        accuser.ClosePopup();
        Uphold();

        OpenJudging(accuser, "Judged reports");
        town.Until(() => accuser.ShowsText("متهم") && accuser.Seen<Label>().Count(static label => label.Text == "پذیرفته") == 2);
        OpenJudging(accused);
        town.Until(() => accused.ShowsText("حرف زشت") && accused.ShowsText("برایمان نامه بنویس"));
        Assert.DoesNotContain(accused.Seen<Button>(), static button => button.Name is "Protest" or "Listen");
        Assert.Empty(town.Errors);
    }

    /// <summary>He is online meanwhile, so his screens still offer him his friends. Otherwise he would blame his internet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverIsKeptFromHisFriendsReadsWhy(bool isAtTable)
    {
        accuser.Guest.Get("FriendRequest", ("request", "Add"), ("target_unique_id", accused.Guest.Id));
        accused.Guest.Get("FriendRequest", ("request", "Accept"), ("target_unique_id", accuser.Guest.Id));
        accused.Tap(isAtTable ? "Friends" : "Social");
        if (isAtTable)
        {
            accused.CloseExplanations();
            accused.Tap("New table");
            accused.Tap("Create table");
        }
        town.Books.Play("m", [accuser.Guest, accused.Guest]);
        accuser.Guest.Report(accused.Guest, 20, "Social");
        Uphold();
        if (isAtTable)
        {
            accused.Tap("Table menu");
            accused.Answer("دوستانت را صدا کن");
        }
        else accused.TapLine("شاکی");
        town.Until(() => accused.ShowsText("اولین اخطارت: حرف زشت"));
        Assert.Empty(town.Errors);
    }

    /// <summary>The line may break during the punishment, or the program is started in it.</summary>
    [Fact]
    public void WhoeverWasKeptFromHisFriendsIsBackAfterwards()
    {
        town.Books.Play("m", [accuser.Guest, accused.Guest]);
        accuser.Guest.Report(accused.Guest, 20, "Social");
        Uphold();
        town.Network.Cut(accused.Process);
        town.Until(() => !accused.Client.IsConnected, 15);
        town.Network.Restore(accused.Process);
        town.Clock.Run(40);
        Assert.False(accused.Client.IsConnected);
        town.Pass(3600);
        town.Until(() => accused.Client.IsConnected, 65);
        Assert.Empty(town.Errors);
    }

    [Fact]
    public void ThePunishmentForATablesNameIsExplained()
    {
        town.Books.Play("m", [accuser.Guest, accused.Guest]);
        accuser.Guest.Get("AddPlayerReport", ("target_entity_type", "Player"), ("target_entity_public_id", accused.Guest.Id), ("report_id", 54),
            ("location", "Lobby"));
        Uphold();
        accused.Process.Do(() => MasterJobManager.DoJob(new MasterJobCheckLimit(ReportJobName.LIMIT_CREATE_LOBBY)).Detach(accused));
        town.Until(() => accused.ShowsText("دلیلش: اسم نامناسب میز") && accused.ShowsText("چیدن میز دوستان"));
        Assert.Empty(town.Errors);
    }
}
