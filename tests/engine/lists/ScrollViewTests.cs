using System.Numerics;

namespace Tarnwick.Tests.Engine;

public class ScrollViewTests
{
    readonly Stage stage = new();
    readonly Finger finger;

    public ScrollViewTests()
    {
        finger = new(stage);
        stage.Process.The<Screen>();
    }

    T Ask<T>(Func<T> question)
    {
        var answer = default(T)!;
        stage.Run(() => answer = question());
        return answer;
    }

    /// <summary>Places children by their offsets.</summary>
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
    public void ADragMovesTheViewThatScrollsInItsDirection()
    {
        var strip = new ScrollView
        {
            Vertical = false, Horizontal = true, Size = new(1080, 400), Children = [new Widget { Size = new(3000, 400) }],
        };
        var page = Whole(Pile(new Block(1080, 600), strip, new Block(1080, 4000)));
        stage.Show(() => page);
        (float Strip, float Page) Places() => Ask(() => (strip.ContentPosition.X, page.ContentPosition.Y));

        finger.Press(500, 800);
        finger.Move(300, 40);
        finger.Release();
        Assert.Equal((300, 0), Places());

        finger.Press(500, 800);
        finger.Move(40, -200);
        finger.Release();
        Assert.Equal((300, 200), Places());

        // The wheel over the strip scrolls the page; at its end, the inner view passes the movement to the outer one.
        stage.Run(() => stage.Input.Wheel(new(500, 700), new(0, -1)));
        stage.Clock.Run(1);
        Assert.Equal(300, Places().Strip);
        Assert.InRange(Places().Page, 370, 381);
    }

    /// <summary>Most mice can't scroll sideways, and nobody drags with one.</summary>
    [Fact]
    public void TheWheelRollsThroughAStripBeforeItMovesThePage()
    {
        var strip = new ScrollView
        {
            Vertical = false, Horizontal = true, RollsAcross = true, Size = new(1080, 400), Children = [new Widget { Size = new(1400, 400) }],
        };
        var page = Whole(Pile(strip, new Block(1080, 4000)));
        stage.Show(() => page);
        (float Strip, float Page) Roll(float steps)
        {
            stage.Run(() => stage.Input.Wheel(new(500, 200), new(0, steps)));
            stage.Clock.Run(1);
            return Ask(() => (strip.ContentPosition.X, page.ContentPosition.Y));
        }
        Assert.InRange(Roll(-1).Strip, 170, 181);
        Assert.Equal((320, 0), Roll(-1));
        Assert.InRange(Roll(-1).Page, 170, 181);
    }

    [Fact]
    public void PageKeysScrollWhatIsUnderTheMouse()
    {
        ScrollView left = new() { Anchor = new(0, 0, 0, 1), Size = new(500, 0), Children = [new Widget { Size = new(500, 9000) }] },
            right = new() { Anchor = new(1, 0, 1, 1), Size = new(500, 0), Children = [new Widget { Size = new(500, 9000) }] };
        stage.Show(() => new Widget { Anchor = Anchor.Fill, Children = [left, right] });
        float Press(Key key)
        {
            stage.Run(() =>
            {
                stage.Input.KeyDown(key);
                stage.Input.KeyUp(key);
            });
            stage.Clock.Run(1);
            Assert.Equal(0, Ask(() => left.ContentPosition.Y));
            return Ask(() => right.ContentPosition.Y);
        }
        Assert.Equal(0, Press(Key.PageDown));
        stage.Run(() => stage.Input.Move(new(900, 1000)));
        Assert.InRange(Press(Key.PageDown), 2100, 2200);
        Assert.Equal(6600, Press(Key.End));
        Assert.InRange(Press(Key.PageUp), 4400, 4500);
        Assert.Equal(0, Press(Key.Home));
    }

    [Fact]
    public void ATapStopsTheScrollingAndOnlyTheNextOneClicks()
    {
        var blocks = Enumerable.Range(0, 100).Select(_ => new Block(1080, 300)).ToArray();
        var view = Whole(Pile(blocks));
        stage.Show(() => view);
        int Clicks() => blocks.Sum(b => b.Clicks);

        finger.Press(500, 2000);
        finger.Move(0, -1000, frames: 6);
        finger.Release();
        Assert.Equal(0, Clicks());
        var left = Ask(() => view.ContentPosition.Y);
        stage.Clock.Run(.1);
        var gliding = Ask(() => view.ContentPosition.Y);
        Assert.InRange(gliding, left + 300, left + 1500);

        stage.Run(() => stage.Input.Tap(new(500, 1000)));
        stage.Clock.Run(1);
        Assert.Equal((gliding, 0), (Ask(() => view.ContentPosition.Y), Clicks()));
        stage.Run(() => stage.Input.Tap(new(500, 1000)));
        Assert.Equal(1, Clicks());

        // A finger that rests before it is lifted doesn't throw the content.
        finger.Press(500, 2000);
        finger.Move(0, -1000, frames: 6);
        stage.Clock.Run(.3);
        finger.Release();
        stage.Clock.Run(1);
        Assert.Equal(gliding + 1000, Ask(() => view.ContentPosition.Y), .5);
    }

    [Fact]
    public void PullingBeyondTheEndSpringsBackAndCoupledViewsFollow()
    {
        var (names, scores) = (Whole(new Block(1080, 5000)), Whole(new Block(1080, 5000)));
        (names.Anchor, scores.Anchor) = (new(0, 0, .5f, 1), new(.5f, 0, 1, 1));
        stage.Run(() => stage.Canvas.Add(names));
        stage.Run(() => stage.Canvas.Add(scores));
        names.Moved.Add(_ => scores.ContentPosition = names.ContentPosition);
        scores.Moved.Add(_ => names.ContentPosition = scores.ContentPosition);

        foreach (var (x, sign, end) in new[] { (200f, 1, 0f), (900f, -1, 2600f) })
        {
            stage.Run(() => names.ContentPosition = new(0, end));
            finger.Press(x, 1200);
            finger.Move(0, sign * 600);
            var (pulled, followed) = Ask(() => (names.ContentPosition.Y, scores.ContentPosition.Y));
            Assert.InRange((end - pulled) * sign, 100, 400);
            Assert.Equal(pulled, followed);
            // On the way back, the content moves only once the finger is where it took hold of it.
            finger.Move(0, sign * -700);
            Assert.Equal(end + sign * 100, Ask(() => names.ContentPosition.Y), .5);
            finger.Move(0, sign * 700);
            finger.Release();
            stage.Clock.Run(1);
            Assert.Equal((end, end), Ask(() => (names.ContentPosition.Y, scores.ContentPosition.Y)));
        }
        Assert.Equal(0, Ask(() => names.NormalisedPosition));
    }

    [Fact]
    public void ScrollingPaintsOnlyVisibleChildrenWithoutANewLayout()
    {
        var blocks = Enumerable.Range(0, 100).Select(_ => new Block(1080, 300)).ToArray();
        var content = new Counted { Size = new(0, 30000), Children = [Pile(blocks)] };
        var view = Whole(content);
        stage.Show(() => view);
        stage.Run(() => view.BringIntoView(blocks[50]));
        Assert.Equal(15300 - 2400, Ask(() => view.ContentPosition.Y));
        var layouts = content.Layouts;
        stage.Run(() => view.ScrollTo(blocks[20], .3));
        stage.Clock.Run(1);
        Assert.Equal(6000, Ask(() => view.ContentPosition.Y));

        stage.Run(() => stage.Process.The<Screen>().ToPng());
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
