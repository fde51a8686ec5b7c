using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Match.Client;
using HyBirdScoreInfo = Tarnwick.Backend.HyBirdScoreInfo;

namespace Tarnwick.Tests.Match.Client;

/// <summary>How a scripted match ends on a phone.</summary>
public class HybridGameOverTests
{
    readonly Table table = new ScriptedTable().Table;
    readonly Phone me;
    EventGameOverHyBirdSynced? heard;

    public HybridGameOverTests()
    {
        me = table.Restart(1);
        me.Process.Use(Controls.Theme);
        me.Process.Run(() => me.Process.The<Screen>());
        me.Join();
        table.Clock.Run(5);
        me.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) => { heard = over; }));
    }

    static PlayerHyBirdData Doctor => new()
    {
        EntityId = 4, ControllerId = "player-2", DisplayName = "بازیکن 2", RoleId = nameof(CharacterNames.Doctor), GroupId = "Citizen",
        TotalScore = 8, Rank = 1,
        SitNumber = 2, TableScoreRank = 100, Gold = 50, MedalId = 3, MedalLevel = 2, Color = 1, Left = true, DayLeft = 2, LeftReasonId = 1, WinStatus = "Win",
        GoodPlayer = "1", AFK = "0",
        ScoreInfos = [Line("Ability-Win", "Winner", 10), Line("Ability-Vote", "Opponent", 2), Line("Ability-Heal", "Saved", 4), Line("Ability-Win", "?", 3),
            Line("Ability-Vote", "Own", -2)],
        TotalScoreAbilityInfos = [Total("Ability-Win", 10, 10), Total("Ability-Vote", 0, 6), Total("Ability-Hide", -2, 3)],
    };

    static HyBirdScoreInfo Line(string ability, string id, float score) => new() { AbilityId = ability, ScoreId = id, Score = score };
    static HyBirdTotalScoreAbilityInfo Total(string ability, float score, float limit) => new() { AbilityId = ability, TotalScore = score, TotalLimit = limit };

    void End(PlayerHyBirdData[] players, PlayerHyBirdData[] watchMen, GameOverHyBirdData match)
    {
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerGameOverHyBird>()!.SyncGameOverInfo(players, watchMen, match));
        table.Clock.Run(1);
    }

    string[] Read(string row) => [.. me.Process.Scenes.All<UiContentPlayerMatchResult>().Single(result => result.UniqId == row)
        .Below<Label>().Where(static label => label.Text.Length > 0).Select(static label => label.Text)];

    [Fact]
    public void APhoneReceivesTheWholeResultAndShowsItOnce()
    {
        PlayerHyBirdData[] players = [Doctor, new() { ControllerId = "player-1", DisplayName = "بازیکن 1", RoleId = "Cook", GroupId = "Mafia", Rank = 2 }];
        PlayerHyBirdData[] watchMen = [new() { ControllerId = "judge", DisplayName = "داور", Rank = -1, GroupId = "Watch-Men" }];
        var match = new GameOverHyBirdData
        {
            MatchId = "m", MatchType = MatchType.Party, SetupId = "Hybird", Deck = "{}", MapId = 1, Ip = "127.0.0.1", Port = 9, WinnerGroup = "Citizen",
            GameTimer = 3725.4f, NightCount = 3,
        };

        End([Doctor], [], match);
        End(players, watchMen, match);

        Assert.Equivalent(new EventGameOverHyBirdSynced(players, watchMen, match), heard, strict: true);
        var page = Assert.Single(me.Process.Scenes.All<GameOverView>());
        Assert.True(page.IsVisible);
        Assert.Superset(new HashSet<string> { "بردی!", "شهر برنده شد", "3 شب، 62 دقیقه" }, page.Below<Label>().Select(static label => label.Text).ToHashSet());
        Assert.Equal(["1", "2", "بازیکن 2", "دکتر، وسط بازی رفت", "+8"], Read("player-2"));
        // The role is unknown: only its name is missing.
        Assert.Equal(["2", "بازیکن 1", "؟", "0"], Read("player-1"));
        Assert.Equal(["1", "داور"], Read("judge"));

        // Whoever came too late for a role has neither won nor lost.
        End([new() { ControllerId = "player-2" }], [], match);
        Assert.DoesNotContain(page.Below<Label>(), static label => label is { Text: "بردی!" or "باختی", IsActive: true });
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ScoresAreGroupedByAbilityWithVotesLast()
    {
        End([Doctor], [], new() { WinnerGroup = "Citizen" });

        me.Process.Do(() => new InstructionList { new InstructionInvokeSetUpDetailGameOverHud("player-2") }.Start(new(),
            me.Process.Scenes.Find<MasterWorkerGameOverHyBirdHud>()!));

        Assert.Equal(
            [
                "امتیاز این بازی", "100",
                // Only the value is missing.
                "نجات جان یک نفر", "+4",
                "برنده شد", "+10", "?", "+3", "برد", "10 از 10",
                "حریف با رأی بیرون رفت", "+2", "یار خودی با رأی بیرون رفت", "-2", "رأی شهر", "0 از 6",
                "جمع: 8؛ رتبه‌ی 1، یعنی 100 امتیاز.",
            ], Read("player-2")[6..]);
        // What is added to his account, not the sum of his deeds.
        Assert.Equal("+100", Read("player-2")[4]);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ACancelledMatchHasNoResultButAButtonToTheLobby()
    {
        table.Server.Do(() =>
            { MasterJobManager.DoJob(new MasterJobGameOver(TeamNames.Unknown, Allocated: false)).Detach(table.Server.Scenes.Find<MasterWorkerGameOver>()!); });
        table.Clock.Run(2);

        Assert.DoesNotContain(me.Process.Scenes.All<GameOverView>(), static page => page.IsVisible);
        Assert.Contains(me.Process.Scenes.All<Button>(), static button => button.Text == "برگردیم به قهوه‌خانه");
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AnUnreadableScoreHidesOnlyItsPlayersDetails()
    {
        PlayerDetails[] players = [new() { UniqId = "player-1", Scores = null! }, new() { UniqId = "player-2", DisplayName = "بازیکن 2" }];
        me.Process.Run(() => MasterBroadcast.Broadcast(new PostGameProcessEvent(
            TeamNames.Unknown, "0:7:5", new() { [PlayerTypeEnum.InGame] = players }, Scored: false, Allocated: true)).Detach(this));
        table.Clock.Run(1);

        var page = Assert.Single(me.Process.Scenes.All<GameOverView>());
        Assert.True(page.IsVisible);
        Assert.Contains("بازیکن 2", Read("player-2"));
        Assert.Contains(page.Below<Label>(), static label => label.Text.Contains("کد ۱۴۹", StringComparison.Ordinal));
        Assert.Single(table.Errors);
    }

    [Fact]
    public void AnotherPlayersProfileCanBeOpened()
    {
        me.Process.Run(() =>
        {
            MasterJobManager.RemoveSubscriptJob<VellGetOtherProfile>();
            MasterJobManager.SubscriptJob(this, (VellGetOtherProfile job) => new VellGetOtherProfileCallback(
                true, default, new(new(job.TargetUniqId, "بازیکن 1", 300, 20, 5, 2, 1, 80, "2024-03-20", "2025-10-01"))));
        });
        End([Doctor, new() { ControllerId = "player-1", DisplayName = "بازیکن 1" }], [], new());
        Assert.DoesNotContain(me.Process.Scenes.All<Button>(), static button => button.Name == "Options player-2");
        Touch(static button => button.Name == "Result player-1");
        Touch(static button => button.Name == "Options player-1");
        Touch(static button => button.Text == "نمایه‌اش");

        var page = me.Process.Scenes.Find<UiContentProfileHistory>()!;
        Assert.True(page.IsVisible);
        Assert.Superset(new HashSet<string> { "بازیکن 1", "مشتری 2", "300", "20", "5", "80" },
            page.Below<Label>().Select(static label => label.Text).ToHashSet());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void WhoeverTalksAfterTheMatchIsMarkedUntilHeStops()
    {
        End([Doctor], [], new());
        var row = me.Process.Scenes.All<UiContentPlayerMatchResult>().Single();
        foreach (var speaks in (bool[])[true, false])
        {
            me.Process.Run(() => MasterBroadcast.Broadcast(new GlobalCommunicationAudioReceivedEvent("player-2", speaks)).Detach(this));
            table.Clock.Run(4);
            Assert.Equal(speaks, row.Below<Image>().Any(static image => image.Picture == "icons/speaker"));
        }
    }

    void Touch(Func<Button, bool> which)
    {
        me.Process.Run(() => me.Process.The<Input>().TapOn(me.Process.Scenes.All<Button>().Single(which)));
        table.Clock.Run(1);
    }
}
