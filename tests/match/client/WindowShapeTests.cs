using System.Numerics;
using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class WindowShapeTests
{
    static readonly Vector2 phone = new(450, 1000), desktop = new(1280, 800);

    /// <summary>A player can resize his window during the match.</summary>
    [Fact]
    public void AllPlayersAreVisibleAndTouchableInAnyWindow()
    {
        var (table, me) = Sit(12, phone, plays: true);
        foreach (var size in (Vector2[])[phone, new(360, 640), desktop, new(800, 800), new(1000, 800), new(2560, 1080), phone])
        {
            me.Run(() => me.The<Screen>().Resize(size));
            SeatView[] hidden = [];
            table.Clock.Until(() =>
            {
                me.Do(() => hidden = [.. me.Scenes.All<SeatView>().Where(seat => !IsThere(me, seat))]);
                return hidden is [];
            }, 60);
            Assert.True(hidden is [], $"{size}: {string.Join(", ", hidden.Select(static seat => seat.Name))}");
        }
        Assert.Equal(12, me.Scenes.All<SeatView>().Count());
        Assert.Empty(table.Errors);
    }

    /// <summary>At a lying table there is little room between the seats, and for a speaker in the middle.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(9)]
    [InlineData(10)]
    [InlineData(11)]
    [InlineData(12)]
    public void NobodyCoversAFaceANameOrTheCountdownInAWideWindow(int players)
    {
        var (table, me) = Sit(players, desktop);
        AssertClear();
        var seats = Places();

        table.Deal([.. Enumerable.Repeat(TeamNames.Citizen, players)]);
        var speaker = table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!;
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobTurnToPlayer(
            TurnTitle.Defense, [speaker], 20, 1, "", ChallengePermision: false, ShowDirection: false, CommunicationAction: true)).Detach(this));
        var steps = me.Scenes.All<SeatView>().Single(seat => seat.Player.ConnectionId == speaker.ConnectionId);
        Assert.True(table.Clock.Until(() => steps.Forward > .3f, 30));
        // The window is turned while he is on the way.
        foreach (var size in new[] { phone, desktop })
        {
            me.Run(() => me.The<Screen>().Resize(size));
            table.Clock.Run(.1);
            Assert.InRange(steps.Forward, .3f, .9f);
            me.Do(() => Assert.All(me.Scenes.All<SeatView>(), seat => Assert.True(IsThere(me, seat, apart: 20), seat.Name)));
        }
        table.Clock.Run(2);
        Assert.Equal(1, steps.Forward);
        AssertClear();

        Assert.True(table.Clock.Until(() => steps.Forward == 0, 30));
        table.Clock.Run(.1);
        Assert.Equal(seats, Places());
        Assert.Empty(table.Errors);

        (int, float, float)[] Places() =>
            [.. me.Scenes.All<SeatView>().Select(static seat => (seat.Number, MathF.Round(seat.Offset.X), MathF.Round(seat.Offset.Y))).Order()];

        void AssertClear() => me.Do(() =>
        {
            var timer = me.Scenes.Find<TimerPanel>()!;
            timer.LayoutNow();
            (string Of, Rect Place)[] all =
            [
                .. me.Scenes.All<SeatView>().SelectMany(static seat => new[] { (seat.Name, Scaled(seat, Face(seat))), (seat.Name, Scaled(seat, Name(seat))) }),
                ("countdown", Scaled(timer, ((Widget)timer.textTimer.Parent!).OnCanvas)),
            ];
            foreach (var (one, place) in all)
                foreach (var (other, covering) in all)
                    Assert.False(one != other && place.Meets(covering), $"{one} {place} and {other} {covering}");
            // The player's own panels are beside the table.
            var free = timer.Canvas!.Room.X * (1 - Frame.Side / me.Scenes.All<Canvas>().Single(static canvas => canvas.Name == "Hud").Room.X);
            Assert.All(all, each => Assert.InRange(each.Place.Right, each.Place.Width, free));
        });
    }

    [Theory]
    [InlineData(8)]
    [InlineData(12)]
    public void MarksAndNamesMakeRoomForWhoeverStandsInTheMiddle(int players)
    {
        var (table, me) = Sit(players, desktop);
        table.Deal([.. Enumerable.Repeat(TeamNames.Citizen, players)]);
        var speaker = table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!;
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobTurnToPlayer(
            TurnTitle.Defense, [speaker], 60, 1, "", ChallengePermision: false, ShowDirection: false, CommunicationAction: true)).Detach(this));
        var steps = me.Scenes.All<SeatView>().Single(seat => seat.Player.ConnectionId == speaker.ConnectionId);
        Assert.True(table.Clock.Until(() => steps.Forward == 1, 30));
        SeatView[] others = [.. me.Scenes.All<SeatView>().Where(seat => seat != steps)];
        me.Do(() =>
        {
            foreach (var seat in others)
                foreach (var mark in new[] { "2-1-0-2", StatusEffectsData.TARGET })
                    seat.Player.Entity.FindWorker<WorkerStatusEffect>()!.AddStatusEffect(new("me", mark, ""), SyncInfo.Everybody);
            steps.LayoutNow();
        });
        table.Clock.Run(.5);
        me.Do(() =>
        {
            steps.LayoutNow();
            var marks = me.Scenes.All<UiContentStatusEffect>().ToArray();
            Assert.Equal(2 * others.Length, marks.Length);
            var timer = me.Scenes.Find<TimerPanel>()!;
            (string Of, Rect Place)[] seen =
            [
                .. me.Scenes.All<SeatView>().Select(static seat => (seat.Name, Scaled(seat, Face(seat)))),
                ("countdown", Scaled(timer, timer.Children.OfType<Panel>().Last().OnCanvas)),
            ];
            foreach (var (of, place) in seen)
                Assert.All(marks, mark => Assert.False(place.Meets(mark.Drawn()), $"{of} {place} and {mark.Parent!.Parent!.Name} {mark.Drawn()}"));
        });

        // A name that was opened at a seat stays there when the window changes.
        var touched = me.Scenes.All<SeatView>().MaxBy(static seat => seat.Offset.Y)!;
        me.Run(() => touched.Touched!());
        me.Run(() => me.The<Screen>().Resize(phone));
        table.Clock.Run(.2);
        Assert.Equal(touched.Offset.Y + 100, me.Scenes.Find<FullName>()!.Offset.Y);
        Assert.Empty(table.Errors);
    }

    /// <summary>Votes are counted beside everybody who has defended himself. They must not lie outside of the window.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(12)]
    public void MarksAreInTheirPlaceAgainWhenADefenderIsBackAtHisSeat(int players)
    {
        var (table, me) = Sit(players, phone);
        table.Deal([.. Enumerable.Repeat(TeamNames.Citizen, players)]);
        table.Clock.Run(1);
        foreach (var seat in me.Scenes.All<SeatView>().ToArray())
        {
            var marks = seat.Below<Row>().Single(static row => row.Name == "Marks");
            var before = (marks.Anchor, marks.Pivot, marks.Offset);
            var speaker = table.Ask(new MasterJobGetPlayer(seat.Player.ConnectionId)).Player!;
            table.Server.Do(() => MasterJobManager.DoJob(new MasterJobTurnToPlayer(
                TurnTitle.Defense, [speaker], 3, 1, "", ChallengePermision: false, ShowDirection: false, CommunicationAction: true)).Detach(this));
            Assert.True(table.Clock.Until(() => seat.Forward == 1, 30));
            Assert.True(table.Clock.Until(() => seat.Forward == 0, 30));
            table.Clock.Run(.1);
            Assert.Equal((seat.Number, before), (seat.Number, (marks.Anchor, marks.Pivot, marks.Offset)));
        }
        Assert.Empty(table.Errors);
    }

    static (Table Table, GameProcess Me) Sit(int players, Vector2 window, bool plays = false)
    {
        // Names as wide as their plates.
        var table = new Table(players, plays: plays, change: static match =>
            match with { DisplayNames = [.. match.DisplayNames.Select(static _ => "پهلوان حیدر")] });
        var me = table.Phones[0].Process;
        me.Use(Controls.Theme);
        me.Run(() => me.The<Screen>().Resize(window));
        table.JoinAll();
        return (table, me);
    }

    /// <param name="apart">Most pixels between figure and name. A name follows with the next frame.</param>
    static bool IsThere(GameProcess me, SeatView seat, float apart = 1)
    {
        seat.LayoutNow();
        var (size, at, end) = (me.The<Screen>().Size, seat.Canvas!.ToScreen(seat.OnCanvas.At), seat.Canvas.ToScreen(seat.OnCanvas.At + seat.OnCanvas.Size));
        var figure = Camera.Main!.ToScreen(seat.Player.Entity.TargetObject.WorldPosition);
        return Vector2.Distance(figure, (at + end) / 2) < apart && at is { X: > -1, Y: > -1 } && end.X < size.X + 1 && end.Y < size.Y + 1
            && me.The<Input>().Under(figure) == seat;
    }

    static Rect Face(SeatView seat) => new(seat.OnCanvas.Centre + new Vector2(-60, -95), new(120, 130));

    static Rect Name(SeatView seat) => seat.Children.OfType<Row>().First().OnCanvas;

    /// <summary>The place of a widget's part, which is enlarged with it.</summary>
    static Rect Scaled(Widget whole, Rect part)
    {
        var middle = whole.OnCanvas.Centre;
        return new(middle + (part.At - middle) * whole.Scale.X, part.Size * whole.Scale.X);
    }
}
