using System.Numerics;
using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class WindowShapeTests
{
    /// <summary>A player can resize his window during the match.</summary>
    [Fact]
    public void AllPlayersAreVisibleAndTouchableInAnyWindow()
    {
        var table = new Table(12, plays: true);
        var me = table.Phones[0].Process;
        me.Use(Controls.Theme);
        me.Run(() => me.The<Screen>().Resize(new(450, 1000)));
        table.JoinAll();
        foreach (var size in (Vector2[])[new(450, 1000), new(360, 640), new(1280, 800), new(800, 800), new(1000, 800), new(2560, 1080), new(450, 1000)])
        {
            me.Run(() => me.The<Screen>().Resize(size));
            SeatView[] hidden = [];
            table.Clock.Until(() =>
            {
                me.Do(() => hidden = [.. me.Scenes.All<SeatView>().Where(seat => !IsThere(seat, size))]);
                return hidden is [];
            }, 60);
            Assert.True(hidden is [], $"{size}: {string.Join(", ", hidden.Select(static seat => seat.Name))}");
        }
        Assert.Equal(12, me.Scenes.All<SeatView>().Count());
        Assert.Empty(table.Errors);

        bool IsThere(SeatView seat, Vector2 size)
        {
            seat.LayoutNow();
            var (at, end) = (seat.Canvas!.ToScreen(seat.OnCanvas.At), seat.Canvas.ToScreen(seat.OnCanvas.At + seat.OnCanvas.Size));
            var figure = Camera.Main!.ToScreen(seat.Player.Entity.TargetObject.WorldPosition);
            return Vector2.Distance(figure, (at + end) / 2) < 1 && at is { X: > -1, Y: > -1 } && end.X < size.X + 1 && end.Y < size.Y + 1
                && me.The<Input>().Under(figure) == seat;
        }
    }
}
