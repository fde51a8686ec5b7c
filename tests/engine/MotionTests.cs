namespace Tarnwick.Tests.Engine;

public class MotionTests
{
    readonly Stage stage = new();

    [Fact]
    public void ANewMovementTakesThePlaceOfTheOld()
    {
        var thing = stage.Show(() => new Widget());
        Tween first = null!, second = null!, other = null!;
        stage.Run(() =>
        {
            first = thing.FadeTo(0, 1, Ease.Linear);
            other = thing.SizeTo(new(100), 1);
        });
        stage.Clock.Run(.5);
        Assert.InRange(thing.Opacity, .45f, .55f);
        stage.Run(() => second = thing.FadeTo(1, 1, Ease.Linear));
        stage.Clock.Run(.25);
        Assert.InRange(thing.Opacity, .55f, .7f);
        stage.Clock.Run(1);
        Assert.Equal((1, 100), (thing.Opacity, thing.Size.X));
        Assert.Equal([false, true, true], stage.Clock.Await(stage.Process, () => Task.WhenAll(first.End, second.End, other.End)));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void AMovementEndsWithItsOwner(bool destroyed)
    {
        var thing = stage.Show(() => new Widget());
        var told = "";
        async Task Leave()
        {
            await thing.FadeTo(0, 5).End;
            told = $"gone at {thing.Opacity}";
        }
        stage.Run(() => Leave().Detach("test"));
        stage.Clock.Run(1);
        Assert.Equal("", told);
        stage.Run(() =>
        {
            if (destroyed) thing.Parent!.DestroyNow();
            else thing.Parent!.Active = false;
        });
        Assert.Equal("gone at 0", told);
    }

    [Fact]
    public void NothingAsksForFramesWhenNothingMoves()
    {
        var thing = stage.Show(() => new Widget());
        stage.Run(() => thing.FadeTo(0, .2));
        stage.Clock.Run(1);
        var before = stage.Process.Frame;
        stage.Clock.Run(3600);
        Assert.InRange(stage.Process.Frame - before, 0, 2);
    }
}
