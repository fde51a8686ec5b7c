using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Tests.Services;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>The player's history and ranks, on a phone with the real web API.</summary>
public sealed class RecordsTests : IDisposable
{
    readonly Doorstep door = new(device: "own phone", content: House.Read(static () => new() { Store = House.Content.Store with { Rename = 9 } }));

    public RecordsTests()
    {
        door.EnterAsGuest();
        door.Clock.Run(2);
    }

    public void Dispose() => door.Dispose();

    void Press(string button) => door.Phone.Do(() => door.Find(button)!.Press());

    bool IsOpen<T>() where T : View => door.Seen<T>().Any(static view => view.IsVisible);

    void Play(string match, TeamNames winner = TeamNames.Citizen)
    {
        var me = door.Me;
        door.House.Backend.MatchBegan(new() { MatchId = match, Port = 0, SetupName = "Classic", UniqIds = [me.Id], deviceIds = ["own phone"] },
            new Dictionary<string, string>());
        door.House.Backend.MatchEnded(match, new(match, winner, 1800, 3, winner != TeamNames.Unknown,
        [
            new() { UniqId = me.Id, DisplayName = me.Name, Place = 1, Rank = 1, UniqueRank = 1, CharacterName = CharacterNames.Doctor, Team = TeamNames.Citizen, Score = 50,
                Scores = [new("Health", Score: 7, Type: "Character", Accuracy: -1)] },
        ], []));
    }

    /// <summary>Presses a button while the web API can't be reached, and waits for the result.</summary>
    void CutOff(string button, Func<bool> result)
    {
        DataBaseUrls? urls = null;
        door.Phone.Do(() =>
        {
            urls = DataBaseManager.Urls;
            DataBaseManager.Setup(urls with { BaseUrl = "http://127.0.0.1:9/" });
            door.Find(button)!.Press();
        });
        door.Until(result);
        door.Phone.Do(() => DataBaseManager.Setup(urls!));
        door.Errors.Clear();
    }

    [Fact]
    public void AnOldMatchOpensItsResultPage()
    {
        Press("History");
        door.Until(() => door.Reads("هنوز سر میزی ننشسته‌ای"));
        Press("Back");
        for (var i = 0; i < 12; i++) Play($"m{i}");
        Press("History");
        door.Until(() => door.Seen<UiContentMatchHistory>().Count() == 10);
        // If the request fails, the older ones can still be asked for.
        CutOff("More", () => door.Reads("به قهوه‌خانه وصل نشدیم"));
        door.ClosePopup();
        // The old list stays, and the window can be loaded again.
        Press("Back");
        CutOff("History", () => door.Find("Try") is not null);
        door.Tap("Try");
        door.Until(() => door.Find("Try") is null);
        // Touched twice before the answer comes.
        door.Phone.Do(() =>
        {
            var more = door.Find("More")!;
            more.Press();
            more.Press();
        });
        door.Until(() => door.Seen<UiContentMatchHistory>().Count() == 12 && door.Find("More") is null);
        Press("Match m0");
        // The result page shows the same words as at the end of the match, and explains the scores.
        door.Until(() => door.Reads("شهر برنده شد"));
        Press($"Result {door.Me.Id}");
        door.Until(() => door.Reads("نجات جان یک نفر") && door.Reads("یعنی 50 امتیاز"));
        Press("Explain scores");
        door.Until(() => door.Reads("به مافیا شک کردی"));
        Press("Close scores");

        Press("Boards");
        // After such a win, the player stands above the regulars on the weekly board.
        door.Until(() => door.Reads("بالای دستت کسی نیست"));
        // Medals are on the season's board. Its lines are only created when drawn.
        bool ShowsMedals()
        {
            door.Phone.Do(() => door.Phone.The<Screen>().ToPng());
            return door.Reads("رند 2");
        }
        Assert.False(ShowsMedals());
        Press("Board 2");
        door.Until(ShowsMedals);
        // Opening the boards again replaces the old page.
        Press("Back");
        Press("Boards");
        door.Until(() => door.Reads("بالای دستت کسی نیست"));
        Assert.Single(door.Phone.Scenes.All<BoardPage>(), static page => page.IsVisible);
        Assert.Empty(door.Errors);
    }

    /// <summary>The other players have left after his death.</summary>
    [Fact]
    public void AMatchWithoutAWinnerIsntLost()
    {
        Play("broken off", TeamNames.Unknown);
        Press("History");
        door.Until(() => door.Seen<UiContentMatchHistory>().Any());
        Assert.True(door.Reads("بدون برنده"));
    }

    [Fact]
    public void TheNewSeasonIsAnnouncedOnceThePlayerIsFree()
    {
        for (var i = 0; i < 8; i++) Play($"m{i}");
        // The shortest month of the year begins.
        door.House.Now = new(2026, 2, 20, 9, 0, 0);
        void Enter()
        {
            door.Phone.Do(() => door.Phone.Scenes.Load(LobbyScene.Name).Detach(this));
            door.Clock.Run(.5);
        }
        Enter();
        Press("History");
        door.Clock.Run(5);
        Assert.False(IsOpen<RoundStartView>());
        Enter();
        // The news come first.
        door.Until(() =>
        {
            door.Phone.Do(() => MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static _ => true, AlsoShown: true)).Detach(this));
            return IsOpen<RoundStartView>();
        });
        Assert.True(door.Reads("29 روز وقت داری."));
        Press("Season prizes");
        door.Until(IsOpen<PrizesSheet>);
        Assert.Equal("RoundByRound", Assert.Single(door.Phone.Scenes.All<BoardPage>(), static page => page.IsVisible).Board.ActivationType);
        // The new round is announced once.
        Enter();
        door.Clock.Run(5);
        Assert.False(IsOpen<RoundStartView>());
    }

    [Fact]
    public void TheFirstNewNameIsFreeAndARefusedOneStaysInTheInput()
    {
        door.House.Guest("پهلوان");
        foreach (var (name, price, gems, told) in new[]
        {
            ("پهلوان", 0, 20, true), ("اس", 0, 20, true), ("نقال", 0, 20, false), ("نقال دوم", 9, 11, false), ("نقال سوم", 9, 2, false),
            ("نقال سوم", 9, 2, false), ("نقال آخر", 9, 2, true),
        })
        {
            Press("Rename");
            door.Clock.Run(1);
            Assert.True(door.Reads(price > 0 ? $"{price} فیروزه خرج دارد" : "این یکی مهمان ما"), name);
            door.Type("New name input", name);
            Press("New name confirm");
            door.Clock.Run(2);
            Assert.Equal((name, told), (name, IsOpen<RenameSheet>()));
            Assert.Equal((name, gems),
                (name, door.House.Ask("GetCurrency", ("device_id", "own phone"), ("unique_id", door.Me.Id))["response"]!["currency"]!["gem"]!.GetValue<int>()));
            if (told) door.ClosePopup();
            if (told) Press("New name close");
            door.Clock.Run(1);
        }
        Assert.Equal("نقال سوم", door.Me.Name);
    }

    [Fact]
    public void AReferralIsRewardedWhenTheFriendPlays()
    {
        var host = door.House.Guest("میزبان");
        Press("Referral");
        door.Until(() => door.Find("Inviter") is { IsActive: true });
        Press("Inviter");
        door.Clock.Run(1);
        foreach (var wrong in new[] { "NOBODY", door.Me.Id })
        {
            door.Type("Inviter code input", wrong);
            Press("Inviter code confirm");
            door.Until(() => door.Reads("این کد کار نکرد"));
            door.ClosePopup();
            door.Clock.Run(1);
        }
        // With Eastern Arabic digits, as Persian keyboards type them.
        door.Type("Inviter code input", string.Concat(host.Id.Select(static c => char.IsDigit(c) ? (char)('۰' + c - '0') : c)));
        Press("Inviter code confirm");
        door.Until(() => !IsOpen<InviterSheet>());
        Play("first");
        var friend = host.Get("GetReferrals")["referral_info"]!["referrals_data"]!.AsArray().Single()!;
        Assert.Equal((door.Me.Name, "1"), ($"{friend["ref_display_name"]}", $"{friend["ref_parameter_value"]}"));

        Press("Share code");
        door.Clock.Run(1);
        var invitation = door.Phone.The<Clipboard>().Text;
        Assert.StartsWith($"{door.Me.Id}\nبیا", invitation, StringComparison.Ordinal);
        Assert.DoesNotContain("127.0.0.1", invitation, StringComparison.Ordinal);
        Assert.Empty(door.Errors);
    }
}
