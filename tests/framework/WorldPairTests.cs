using System.Numerics;

namespace Tarnwick.Tests.Framework;

public class WorldPairTests
{
    [Fact]
    public void APairedObjectFollowsAtItsDistanceOnceOrInEveryFrame()
    {
        var (clock, process) = (new HandClock(), new GameProcess("phone"));
        var (canvas, widget, placed) = (new Canvas(), new Panel { Size = new(100) }, new Panel { Size = new(100) });
        SceneObject thing = new("thing"), follower = new("follower") { Position = new(1, 2, 0) };
        var pairs = new MasterWorkerCameraWorldPairSync
        {
            pairs = [new(widget, thing, PairSource.WorldObject, PairMode.OnUpdate, new(0, 1, 0)), new(placed, thing, PairSource.WorldObject, PairMode.OnAwak)],
        };
        canvas.Add(widget);
        canvas.Add(placed);
        process.Scenes.Define("scene", () => [new Camera(), canvas, thing, follower, .. WorkerScene.Of([pairs])]);
        process.Do(() => process.Scenes.Load("scene").Detach("test"));
        clock.Add(process);
        clock.Run(.1);

        // One unit of the world is 100 units of the canvas, whose y axis points down.
        process.Do(() => Assert.True(pairs.AddPair(widget, follower, PairMode.OnUpdate)));
        thing.Position = new(2, 0, 0);
        clock.Run(.1);
        Assert.Equal((new Vector2(200, -100), Vector2.Zero), (widget.Offset, placed.Offset));
        Assert.Equal(new Vector3(3, 2, 0), follower.Position);

        process.Do(() => Assert.True(pairs.DisablePair(widget, follower) && pairs.RemovePair(widget, thing) && !pairs.RemovePair(widget, thing)));
        (thing.Position, widget.Offset) = (new(4, 0, 0), default);
        clock.Run(.1);
        Assert.Equal((new Vector3(3, 2, 0), default(Vector2)), (follower.Position, widget.Offset));
        process.Do(() => Assert.True(pairs.EnalbePair(widget, follower)));
        clock.Run(.1);
        Assert.Equal(new Vector3(1, 1, 0), follower.Position);
    }
}
