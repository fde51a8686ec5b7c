namespace Tarnwick.Tests.Engine;

public class MotionTests
{
    readonly Stage stage = new();

    [Fact]
    public void ANewAnimationReplacesTheOldOne()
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
    public void AnAnimationEndsWithItsWidget(bool destroyed)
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
    public void NoFramesRunWhileNothingMoves()
    {
        var thing = stage.Show(() => new Widget());
        stage.Run(() => thing.FadeTo(0, .2));
        stage.Clock.Run(1);
        var before = stage.Process.Frame;
        stage.Clock.Run(3600);
        Assert.InRange(stage.Process.Frame - before, 0, 2);
    }

    [Fact]
    public void ATimelineAnimatesTheObjectsBoundToItsTracks()
    {
        var (lamp, guest) = (stage.Show(() => new Widget("Lamp") { Opacity = 0 }), stage.Show(() => new Widget("Guest")));
        var play = new Timeline(
            new("Guest comes", new TimelineClip(1, static thing => ((Widget)thing).OffsetTo(new(50, 0), 1))),
            new("Guest sits", new TimelineClip(3, static thing => ((Widget)thing).OffsetTo(new(50, 20), 1))),
            new("Lamp", new TimelineClip(0, static thing => ((Widget)thing).FadeTo(1, .5))),
            new("Nobody", new TimelineClip(9, static _ => throw new InvalidOperationException())));
        stage.Show(() => new Widget { Components = [play] });
        play.SetObjectToTracker("Guest", guest);
        play.SetObjectToTracker("Lamp", lamp);
        play.SetAnimationClipToTracker("Guest sits", static thing => ((Widget)thing).OffsetTo(new(0, 0), 1));
        var end = stage.Process.Begin(play.Play);
        stage.Clock.Run(2.5);
        Assert.Equal((1, new(50, 0), false), (lamp.Opacity, guest.Offset, end.IsCompleted));
        stage.Clock.Run(2);
        Assert.Equal((default(System.Numerics.Vector2), true), (guest.Offset, end.IsCompleted));
    }

    [Theory, InlineData(false, 255), InlineData(true, 128)]
    public void ALightFollowsItsCurveOnceOrRepeatedly(bool isLoop, int after)
    {
        var light = stage.Show(() => new Image
        {
            Components = [new CarveLight { lightCurve = Ease.Linear, graphTimeMultiplier = 2, isLoop = isLoop, lightColor = static _ => Colour.Of(0xFF8000) }],
        });
        stage.Clock.Run(1);
        Assert.InRange(light.Tint.Alpha, 120, 135);
        stage.Clock.Run(2);
        Assert.InRange(light.Tint.Alpha, after - 10, Math.Min(255, after + 10));
        Assert.Equal(Colour.Of(0xFF8000), light.Tint with { Alpha = 255 });
    }

    [Fact]
    public void ASmoothAxisChangesGraduallyAndARawOneAtOnce()
    {
        var (soft, raw) = (new CustomAxis(2, 1), new CustomRawAxis());
        void Pass(double seconds)
        {
            for (var frames = 0; frames < seconds * 20; frames++)
            {
                stage.Clock.Run(.05);
                stage.Run(soft.Tick);
                stage.Run(raw.Tick);
            }
        }
        soft.PressedPositive();
        raw.PressedPositive();
        Pass(.05);
        Assert.Equal(1, raw.Value);
        Assert.InRange(soft.Value, .01f, .5f);
        Pass(1);
        Assert.Equal(1, soft.Value);
        soft.PressedNegative();
        raw.PressedNegative();
        Pass(.05);
        Assert.Equal(-1, raw.Value);
        Assert.InRange(soft.Value, .5f, .99f);
        soft.UnpressedNegative();
        Pass(3);
        Assert.Equal(0, soft.Value);
        soft.PressedPositive();
        Pass(1);
        soft.SetPositiveAndNegative(true, true);
        Pass(3);
        Assert.Equal(0, soft.Value);
    }
}
