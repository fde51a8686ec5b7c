using System.Numerics;
using Tarnwick.Engine;
using Xunit;

namespace Tarnwick.Tests.Engine;

public class ScrollViewTests
{
    /// <summary>Children below each other, each where its offset says.</summary>
    static Widget Pile(params Widget[] blocks)
    {
        var y = 0f;
        foreach (var block in blocks)
        {
            (block.Anchor, block.Offset) = (Anchor.TopRight, new(0, y));
            y += block.Size.Y;
        }
        return new Widget { Size = new(0, y), Children = blocks };
    }

    static ScrollView Whole(Widget content) => new() { Anchor = Anchor.Fill, Children = [content] };

    [Fact]
    public void ADragGoesToTheViewThatScrollsThatWay()
    {
        var strip = new ScrollView
        {
            Vertical = false, Horizontal = true, Size = new(1080, 400), Children = [new Widget { Size = new(3000, 400) }],
        };
        var page = Whole(Pile(new Block(1080, 600), strip, new Block(1080, 4000)));
        var stage = new Stage(page);
        (float Strip, float Page) Places() => stage.Ask(() => (strip.ContentPosition.X, page.ContentPosition.Y));

        stage.Press(500, 800);
        stage.Move(300, 40);
        stage.Release();
        Assert.Equal((300, 0), Places());

        stage.Press(500, 800);
        stage.Move(40, -200);
        stage.Release();
        Assert.Equal((300, 200), Places());

        // The wheel over the strip turns the page, and the inner end hands over to the outer view.
        stage.Wheel(500, 500, -1);
        stage.Clock.Run(1);
        Assert.Equal(300, Places().Strip);
        Assert.InRange(Places().Page, 370, 381);
    }

    [Fact]
    public void ATapStopsTheGlideAndOnlyTheNextOneIsAClick()
    {
        var blocks = Enumerable.Range(0, 100).Select(_ => new Block(1080, 300)).ToArray();
        var view = Whole(Pile(blocks));
        var stage = new Stage(view);
        int Clicks() => blocks.Sum(b => b.Clicks);

        stage.Press(500, 2000);
        stage.Move(0, -1000, frames: 6);
        stage.Release();
        Assert.Equal(0, Clicks());
        var left = stage.Ask(() => view.ContentPosition.Y);
        stage.Clock.Run(.1);
        var gliding = stage.Ask(() => view.ContentPosition.Y);
        Assert.InRange(gliding, left + 300, left + 1500);

        stage.Tap(500, 1000);
        stage.Clock.Run(1);
        Assert.Equal((gliding, 0), (stage.Ask(() => view.ContentPosition.Y), Clicks()));
        stage.Tap(500, 1000);
        Assert.Equal(1, Clicks());

        // A finger that rests before it leaves doesn't throw.
        stage.Press(500, 2000);
        stage.Move(0, -1000, frames: 6);
        stage.Clock.Run(.3);
        stage.Release();
        stage.Clock.Run(1);
        Assert.Equal(gliding + 1000, stage.Ask(() => view.ContentPosition.Y), .5);
    }

    [Fact]
    public void AnEndGivesWayAndComesBackAndACoupledViewFollows()
    {
        var (names, scores) = (Whole(new Block(1080, 5000)), Whole(new Block(1080, 5000)));
        (names.Anchor, scores.Anchor) = (new(0, 0, .5f, 1), new(.5f, 0, 1, 1));
        var stage = new Stage(names, scores);
        names.Moved.Add(_ => scores.ContentPosition = names.ContentPosition);
        scores.Moved.Add(_ => names.ContentPosition = scores.ContentPosition);

        foreach (var (x, sign, end) in new[] { (200f, 1, 0f), (900f, -1, 2600f) })
        {
            stage.Do(() => names.ContentPosition = new(0, end));
            stage.Press(x, 1200);
            stage.Move(0, sign * 600);
            var (pulled, followed) = stage.Ask(() => (names.ContentPosition.Y, scores.ContentPosition.Y));
            Assert.InRange((end - pulled) * sign, 100, 400);
            Assert.Equal(pulled, followed);
            // Coming back, the content meets the finger where it took it.
            stage.Move(0, sign * -700);
            Assert.Equal(end + sign * 100, stage.Ask(() => names.ContentPosition.Y), .5);
            stage.Move(0, sign * 700);
            stage.Release();
            stage.Clock.Run(1);
            Assert.Equal((end, end), stage.Ask(() => (names.ContentPosition.Y, scores.ContentPosition.Y)));
        }
        Assert.Equal(0, stage.Ask(() => names.NormalisedPosition));
    }

    [Fact]
    public void OnlyWhatIsSeenIsPaintedAndNothingIsLaidOutAnew()
    {
        var blocks = Enumerable.Range(0, 100).Select(_ => new Block(1080, 300)).ToArray();
        var content = new Counted { Size = new(0, 30000), Children = [Pile(blocks)] };
        var view = Whole(content);
        var stage = new Stage(view);
        stage.Do(() => view.BringIntoView(blocks[50]));
        Assert.Equal(15300 - 2400, stage.Ask(() => view.ContentPosition.Y));
        var layouts = content.Layouts;
        stage.Do(() => view.ScrollTo(blocks[20], .3));
        stage.Clock.Run(1);
        Assert.Equal(6000, stage.Ask(() => view.ContentPosition.Y));

        stage.Do(() => stage.Process.The<Screen>().ToPng());
        Assert.Equal(layouts, content.Layouts);
        Assert.Equal([.. Enumerable.Range(19, 10)], Enumerable.Range(0, 100).Where(i => blocks[i].Paints > 0));
    }

    sealed class Counted : Widget
    {
        public int Layouts { get; private set; }

        protected override void Arrange(Vector2 size)
        {
            Layouts++;
            base.Arrange(size);
        }
    }
}
