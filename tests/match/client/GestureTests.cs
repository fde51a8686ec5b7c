using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class GestureTests
{
    readonly Table table = new(3);

    GameProcess Me => table.Phones[0].Process;

    Player Player(int number) => table.Clock.Ask(Me, new MasterJobGetPlayer(Table.Id(number))).Player!;

    /// <summary>Texts of the marks on a seat.</summary>
    string[] MarksOf(int number) =>
    [
        .. Me.Scenes.All<SeatView>().Single(seat => seat.Player.ConnectionId == Table.Id(number)).Below<UiContentStatusEffect>()
            .Select(static mark => string.Concat(mark.Below<Label>().Select(static label => label.Text))),
    ];

    void Sit(string bag = "")
    {
        Me.Use(Controls.Theme);
        Me.Run(() => Me.The<Screen>().Resize(new(450, 1000)));
        Me.Run(() => PublicData.Instance.dataHandler.Add(PublicDataKeys.EmojiCustomJson, bag));
        table.JoinAll();
    }

    /// <summary>An answer in the last second must stay long enough to be read.</summary>
    [Fact]
    public void AMarkStaysLongEnoughToBeReadAndOnlyAtItsSeat()
    {
        Sit();
        var (first, second) = (Player(2).Entity.FindWorker<WorkerStatusEffect>()!, Player(3).Entity.FindWorker<WorkerStatusEffect>()!);
        Me.Run(() =>
        {
            first.AddStatusEffect(new("me", StatusEffectsData.INQUIRY_SUCCESS, ""), SyncInfo.Everybody);
            first.AddStatusEffect(new("me", "No such thing", ""), SyncInfo.Everybody);
            foreach (var marked in new[] { first, second, second })
                marked.AddStackableStatusEffect(new("me", StatusEffectsData.SHOT_TARGET, ""), SyncInfo.Everybody);
        });
        Assert.Equal(["مافیاست!", ""], MarksOf(2));
        Assert.Equal(["2"], MarksOf(3));

        Me.Run(() => first.RemoveAllStatusEffects());
        table.Clock.Run(2);
        Assert.Equal(["مافیاست!"], MarksOf(2));
        table.Clock.Run(4);
        Assert.Empty(MarksOf(2));
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyTheLivingReactToASpeaker(bool isDead)
    {
        Sit();
        if (isDead) table.Ask(new MasterJobRemovePlayer(Table.Id(1)));
        table.Clock.Run(1);
        Me.Run(() => MasterBroadcast.Broadcast(new TurnSpeakPlayerStartEvent(
            Table.Id(2), Player(2).EntityId, true, false, false, new Dictionary<string, int>(), true, TurnTitle.Speaking, 1)).Detach(this));
        table.Clock.Run(1);
        Assert.Equal(!isDead, Me.Scenes.All<UiContentButtonStatusEffect>().Any(static button => button.IsActive));
    }

    [Theory]
    [InlineData("", 6, 0)]
    [InlineData("""{"Items":[{"bagIndex":1,"outfitId":"2-1-0-3"},{"bagIndex":9,"outfitId":"2-1-0-1"},{"bagIndex":0,"outfitId":""}]}""", 1, 0)]
    [InlineData("{broken", 6, 1)]
    public void AnUnreadableEmojiBagIsRefilled(string stored, int emojis, int errors)
    {
        Sit(stored);

        Me.Run(() => MasterBroadcast.Broadcast(new StateMachineChangeStateEvent("", "", "", "LastDay")).Detach("test"));
        Me.Run(Me.Scenes.Find<UiContentButtonStatusEffect>()!.Press);
        Assert.Equal(2 + emojis, Me.Scenes.All<Button>().Count(static button => button.Name.StartsWith("Say ", StringComparison.Ordinal)));
        Assert.Equal(errors, table.Errors.Count);
    }

    /// <summary>Otherwise it would ask whether he wants to leave the table.</summary>
    [Fact]
    public void EscapeClosesTheEmojiBag()
    {
        Sit();
        Me.Run(() => MasterBroadcast.Broadcast(new StateMachineChangeStateEvent("", "", "", "LastDay")).Detach("test"));
        Tap("Reactions");
        Assert.NotNull(Me.Scenes.Find<EmojiBagView>());
        Me.Run(() => Me.The<Input>().KeyDown(Key.Escape));
        table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<EmojiBagView>());
        Assert.Empty(table.Errors);
    }

    /// <summary>Places in the window of the same marks on every seat.</summary>
    static Rect[] Mark(int players, int width, int height, params string[] marks) => Mark(static _ => { }, players, width, height, marks);

    static Rect[] Mark(Action<SeatView> also, int players, int width, int height, params string[] marks)
    {
        var all = new Table(players);
        var phone = all.Phones[0].Process;
        phone.Use(Controls.Theme);
        phone.Run(() => phone.The<Screen>().Resize(new(width, height)));
        all.JoinAll();
        phone.Run(() => phone.The<Screen>().ToPng());
        foreach (var number in Enumerable.Range(1, players))
            phone.Run(() =>
            {
                var marked = all.Clock.Ask(phone, new MasterJobGetPlayer(Table.Id(number))).Player!.Entity.FindWorker<WorkerStatusEffect>()!;
                foreach (var mark in marks) marked.AddStatusEffect(new("me", mark, ""), SyncInfo.Everybody);
            });
        phone.Run(() =>
        {
            foreach (var seat in phone.Scenes.All<SeatView>()) also(seat);
        });
        for (var drawn = 0; drawn < 2; drawn++)
        {
            all.Clock.Run(.5);
            phone.Run(() => phone.The<Screen>().ToPng());
        }
        // Pictures are taken in windows of other sizes.
        Rect[] places = [.. phone.Scenes.All<UiContentStatusEffect>().Select(static mark => mark.Drawn())];
        Album.Keep(all.Clock, phone, $"marks {players} {marks.Length}");
        Assert.Equal(players * marks.Length, places.Length);
        Assert.All(places, static place => Assert.True(place.Y >= 0 && place.X >= -10, $"{place}"));
        return places;
    }

    /// <summary>The upper seats of a wide window are close to its edge, and two neighbours can speak at once.</summary>
    [Theory]
    [InlineData(8, 1280, 800)]
    [InlineData(12, 1280, 800)]
    [InlineData(8, 450, 1000)]
    public void GesturesAreReadableAtEverySeat(int players, int width, int height)
    {
        var marks = Mark(players, width, height, "2-1-0-2");
        Assert.All(marks, mark => Assert.Single(marks, other => other.Meets(mark)));
        // Where there is little room, they lose a quarter of their size, but not half of it.
        Assert.All(marks, static mark => Assert.True(mark.Height > 80, $"{mark}"));
    }

    /// <summary>The lowest players at the sides have hardly any room for marks.</summary>
    [Fact]
    public void NoGestureIsCutOffByTheWindow() =>
        Assert.All(Mark(12, 450, 1000, "2-1-0-2"), static mark => Assert.InRange(mark.X, -10, 1090 - mark.Width));

    [Fact]
    public void SeveralMarksFitIntoAWideWindow() => Mark(12, 1280, 800, "2-1-0-2", StatusEffectsData.TARGET);

    [Theory]
    [InlineData("2-1-0-2")]
    [InlineData(StatusEffectsData.DISLIKE)]
    public void ASuspectWhoSpeaksNextCanReactReadably(string reaction) =>
        Assert.All(Mark(static seat => seat.IsNext = true, 12, 1280, 800, reaction, StatusEffectsData.TARGET), static mark => Assert.True(mark.Height > 28, $"{mark}"));

    /// <summary>Whoever is voted on is enlarged. At the window's edges there is no room for larger marks.</summary>
    [Fact]
    public void MarksStayAsTheyAreWhileTheirPlayerIsInFocus()
    {
        static Rect[] Marks(bool areInFocus) => Mark(seat =>
        {
            (seat.Vote, seat.Votes, seat.IsInFocus) = (VoteStatus.Target, 7, areInFocus);
        }, 12, 1280, 800, "2-1-0-2");
        Assert.Equal(Marks(false), Marks(true), static (before, now) => System.Numerics.Vector2.Distance(before.Centre, now.Centre) < 1);
    }

    /// <summary>The server refuses gestures that a speaker makes on himself.</summary>
    [Fact]
    public void TheSpeakerMarksOthersInsteadOfHimself()
    {
        Sit();
        table.Deal(TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        Player[] speakers = [.. Enumerable.Range(1, 3).Select(static number => Table.Id(number)).Select(id => table.Ask(new MasterJobGetPlayer(id)).Player!)];
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnToPlayer(TurnTitle.Speaking, speakers, 15, 1, "", ChallengePermision: true, true, true)).Detach(this));
        Assert.True(table.Clock.Until(() => Me.Scenes.Find<TurnPanel>() is not null, 100));
        Assert.Null(Me.Scenes.Find<UiContentButtonStatusEffect>());

        Tap("Trust");
        Tap("Suspect");
        Assert.Equal(StatusEffectsData.TARGET, Me.Scenes.Find<OpinionButtons>()!.Chosen);
        Tap($"Target {Table.Id(3)}");
        Assert.Equal(["مشکوک"], MarksOf(3));

        // A player who has only touched a figure can close the list of gestures without choosing one.
        Me.Run(() => Me.The<Input>().TapOn(Me.Scenes.All<SeatView>().Single(static seat => seat.Player.ConnectionId == Table.Id(2))));
        table.Clock.Run(1);
        Assert.NotNull(Me.Scenes.Find<TargetCoverView>());
        Me.Run(() => Me.The<Input>().KeyDown(Key.Escape));
        table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<TargetCoverView>());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ABulletIsShownWhereItHits()
    {
        Sit();
        var target = new System.Numerics.Vector3(2, 3, 0);
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobInterActionPlayers("GunShot", default, [new(null, target, 2)])).Detach(this));
        var last = default(System.Numerics.Vector3);
        table.Clock.Until(() =>
        {
            if (Me.Scenes.All<Sprite>().FirstOrDefault(static sprite => sprite.Name == "Bullet") is { } bullet) last = bullet.WorldPosition;
            return false;
        }, 4);
        Assert.Equal(target, last);
        Assert.DoesNotContain(Me.Scenes.All<Sprite>(), static sprite => sprite.Name == "Bullet");
    }

    void Tap(string button)
    {
        Me.Run(() => Me.The<Input>().TapOn(Me.Scenes.All<Button>().Single(shown => shown.Name == button)));
        table.Clock.Run(1);
    }
}
