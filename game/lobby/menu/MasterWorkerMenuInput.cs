using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>Distinguishes quick swipes of one finger from taps and slow drags. Lengths are fractions of the window's width, vertically too.</summary>
public sealed class MasterWorkerMenuInput : MasterWorkerAsync, IUpdated
{
    public const double MAX_SWIPE_TIME = .5;
    public const float MIN_SWIPE_DISTANCE = .17f;

    public readonly Signal onSwipeRightEvent = new(), onSwipeLeftEvent = new();

    Pointer? finger;
    double startTime;
    Vector2 swiped;

    /// <summary>Swipes that begin outside of it, such as on a window above the menu, are ignored.</summary>
    public required Widget Area { get; init; }

    public bool debugWithArrowKeys { get; init; } = true;

    // True only in the frame after the swipe.
    public bool swipedRight { get; private set; }
    public bool swipedLeft { get; private set; }
    public bool swipedUp { get; private set; }
    public bool swipedDown { get; private set; }

    protected override void OnCreated()
    {
        Process.The<Input>().Pressed.Add(Begin);
        Process.The<Input>().Released.Add(End);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Process.The<Input>().Pressed.Remove(Begin);
        Process.The<Input>().Released.Remove(End);
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    void Begin(Pointer pointer)
    {
        if (finger is null && IsInArea(pointer.Target)) (finger, startTime) = (pointer, Process.Time);
    }

    bool IsInArea(SceneObject? at) => at is not null && (at == Area || IsInArea(at.Parent));

    void End(Pointer pointer)
    {
        if (pointer != finger) return;
        finger = null;
        var way = (pointer.Position - pointer.Start) / Process.The<Screen>().Size.X;
        if (Process.Time - startTime > MAX_SWIPE_TIME || way.Length() < MIN_SWIPE_DISTANCE) return;
        swiped = Math.Abs(way.X) > Math.Abs(way.Y) ? new(Math.Sign(way.X), 0) : new(0, way.Y < 0 ? -1 : 1);
        if (swiped.X > 0) onSwipeRightEvent.Raise();
        if (swiped.X < 0) onSwipeLeftEvent.Raise();
    }

    public void Update()
    {
        var way = swiped;
        swiped = default;
        (swipedRight, swipedLeft) = (way.X > 0 || Arrow(Key.Right), way.X < 0 || Arrow(Key.Left));
        (swipedUp, swipedDown) = (way.Y < 0 || Arrow(Key.Up), way.Y > 0 || Arrow(Key.Down));
    }

    bool Arrow(Key key) => debugWithArrowKeys && Process.The<Input>().WentDown(key);
}
