using System.Numerics;
using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class MarkPlacesTests
{
    /// <summary>Everybody makes a gesture while somebody defends himself, in windows of all shapes.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(10)]
    public void MarksCoverNothingAndAreClosestToTheHeadOfTheirOwnPlayer(int players)
    {
        var table = new Table(players);
        var me = table.Phones[0].Process;
        me.Use(Controls.Theme);
        me.Run(() => me.The<Screen>().Resize(new(1280, 800)));
        table.JoinAll();
        table.Deal([.. Enumerable.Repeat(TeamNames.Citizen, players)]);
        var speaker = table.Ask(new MasterJobGetPlayer(Table.Id(2))).Player!;
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobTurnToPlayer(
            TurnTitle.Defense, [speaker], 60, 1, "", ChallengePermision: false, ShowDirection: false, CommunicationAction: true)).Detach(this));
        Assert.True(table.Clock.Until(() => me.Scenes.All<SeatView>().Any(static seat => seat.Forward == 1), 30));
        var seats = me.Scenes.All<SeatView>().ToArray();
        me.Do(() =>
        {
            foreach (var seat in seats) seat.Player.Entity.FindWorker<WorkerStatusEffect>()!.AddStatusEffect(new("me", "2-1-0-2", ""), SyncInfo.Everybody);
        });
        foreach (var window in new Vector2[] { new(1280, 800), new(450, 1000), new(800, 800) })
        {
            me.Run(() => me.The<Screen>().Resize(window));
            for (var drawn = 0; drawn < 3; drawn++)
            {
                table.Clock.Run(.2);
                me.Run(() => me.The<Screen>().ToPng());
            }
            me.Do(() =>
            {
                var marks = seats.Select(static seat => seat.Below<UiContentStatusEffect>().Single().Drawn()).ToArray();
                var names = seats.Select(static seat => seat.Children.OfType<Row>().First().Drawn()).ToArray();
                var heads = seats.Select(static seat => seat.Drawn().Centre - new Vector2(0, 30 * seat.Scale.Y)).ToArray();
                var seconds = ((Widget)me.Scenes.Find<TimerPanel>()!.textTimer.Parent!).Drawn();
                for (var i = 0; i < seats.Length; i++)
                {
                    var (mark, what) = (marks[i], $"{window}: {seats[i].Name}");
                    Assert.True(Array.TrueForAll([.. marks.Where(other => other != mark), .. names, seconds], other => !other.Meets(mark)), what);
                    Assert.True(heads.MinBy(head => Vector2.Distance(head, mark.Centre)) == heads[i], what);
                }
            });
        }
        Assert.Empty(table.Errors);
    }

    /// <summary>At a full table, the next head is where roles are shown otherwise. Whoever is told his mates would take somebody else for one.</summary>
    [Theory]
    [InlineData(1280, 800)]
    [InlineData(450, 1000)]
    public void NobodyHasTheRoleOfAnotherOnHisHead(int width, int height)
    {
        var table = new Table(12);
        var me = table.Phones[0].Process;
        me.Use(Controls.Theme);
        me.Run(() => me.The<Screen>().Resize(new(width, height)));
        table.JoinAll();
        var seats = me.Scenes.All<SeatView>().ToArray();
        me.Do(() =>
        {
            foreach (var seat in seats) seat.Role = "یار تو";
        });
        table.Clock.Run(.5);
        me.Do(() =>
        {
            me.The<Screen>().ToPng();
            foreach (var seat in seats)
            {
                var role = seat.Below<Label>().Single(static label => label.Text == "یار تو").Drawn().Centre;
                Assert.DoesNotContain(seats, other => other != seat && new Rect(other.Drawn().Centre - new Vector2(75, 125), new(150, 185)).Holds(role));
                // Where it is on his own figure, a touch still chooses him.
                if (seat.OnCanvas.Holds(role)) Assert.Same(seat, me.The<Input>().Under(seat.Canvas!.ToScreen(role)));
            }
        });
        Assert.Empty(table.Errors);
    }
}
