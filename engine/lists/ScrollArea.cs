using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Shows a part of larger content, moved by a finger, the wheel or code. Lengths are measured from where reading starts: the top, and the right side.
/// </summary>
public abstract class ScrollArea : Widget, IPressed, IDragged, IWheeled, IPaged
{
    const float wheelStep = 180, markStays = .6f, markFades = .3f;

    readonly Slide across, down;
    readonly ScrollMotion motion;
    Travel? travel;
    Pointer? finger;
    (Vector2, Vector2) lastReported;
    float restingSeconds = markStays + markFades;

    protected ScrollArea(string name) : base(name)
    {
        across = new(by => Advance(new(by, 0)).X);
        down = new(by => Advance(new(0, by)).Y);
        Add(motion = new ScrollMotion(this) { Enabled = false });
    }

    public bool LeftToRight { get; set { field = value; Relayout(); } }

    /// <summary>Colour of the thin bar that shows the position during movement.</summary>
    public Colour MarkColour { get; set { field = value; Changed(); } } = Colour.White.Fade(.45f);

    /// <summary>Whether the bar is shown also at rest, where nothing else tells that there is more.</summary>
    public bool KeepsMark { get; init; }

    /// <summary>The position: 1 at the top and 0 at the bottom, or if everything is visible.</summary>
    public float NormalisedPosition
    {
        get
        {
            Refresh();
            return Normalised;
        }
        set
        {
            Refresh();
            Stop();
            // Scrolls all the way to an end, even if the content's length is only estimated.
            Advance(new(0, value <= 0 ? float.PositiveInfinity : value >= 1 ? float.NegativeInfinity : (1 - value) * Range.Y - Scrolled.Y));
            Shifted();
        }
    }

    /// <summary>Raised with the position when the content was moved or has changed its length.</summary>
    public Signal<float> Moved { get; } = new();

    /// <summary>How far the content can be scrolled.</summary>
    protected abstract Vector2 Range { get; }

    /// <summary>How far the content is scrolled, within its range.</summary>
    protected abstract Vector2 Scrolled { get; }

    /// <summary>Scrolls as far as the ends allow, and returns the rest.</summary>
    protected abstract Vector2 Advance(Vector2 by);

    /// <summary>How far the content is pulled beyond an end.</summary>
    protected Vector2 Pull => new(across.Pull, down.Pull);

    protected sealed override bool HidesOutside => true;

    protected override bool IsSolid => true;

    float Normalised => Range.Y < .5f ? 0 : Math.Clamp(1 - Scrolled.Y / Range.Y, 0, 1);

    /// <summary>Stops every movement at once.</summary>
    public void Stop()
    {
        travel = null;
        across.Stop();
        down.Stop();
    }

    /// <summary>Whether a layout is possible, which it never is in a process without a screen.</summary>
    protected bool IsOnScreen => IsActive && GameProcess.Current.Has<Screen>(out _);

    /// <summary>Brings the layout up to date.</summary>
    protected void Refresh()
    {
        if (IsOnScreen) LayoutNow();
    }

    /// <summary>Scrolls to a position over some seconds, or at once.</summary>
    protected void Go(Func<Vector2> ahead, Action arrive, double seconds)
    {
        Stop();
        if (seconds > 0 && IsOnScreen) travel = new(ahead, arrive, seconds);
        else arrive();
        motion.Wake();
    }

    /// <summary>Follows a position set from outside, in each direction only if that has changed.</summary>
    protected void FollowPosition(Vector2 to)
    {
        var from = Scrolled + Pull;
        if (to == from) return;
        travel = null;
        var beyond = Advance(to - Scrolled);
        if (to.X != from.X) across.PullTo(beyond.X, Rect.Width);
        if (to.Y != from.Y) down.PullTo(beyond.Y, Rect.Height);
        Shifted();
    }

    /// <summary>How far to scroll to show a part of the content: as little as possible, or to its start if it is too long.</summary>
    protected static float DistanceIntoView(float start, float length, float window) =>
        start < 0 ? start : Math.Min(start, Math.Max(0, start + length - window));

    /// <summary>After a layout the position may have changed. Listeners are told in the next frame.</summary>
    protected void Rearranged()
    {
        if (HasMoved) motion.Wake();
    }

    protected void Shifted()
    {
        restingSeconds = 0;
        Changed();
        Tell();
        motion.Wake();
    }

    protected virtual bool HasMoved => lastReported != (Scrolled + Pull, Range);

    protected virtual void Tell()
    {
        var now = (Scrolled + Pull, Range);
        if (lastReported == now) return;
        lastReported = now;
        if (Moved.IsBound) Moved.Raise(Normalised);
    }

    /// <summary>Moves on by a frame; false when nothing is left to do.</summary>
    internal bool Step(float seconds)
    {
        Refresh();
        var before = Scrolled + Pull;
        if (travel?.Next(seconds) is { } step) Advance(step);
        else if (travel is not null) Arrive();
        across.Step(seconds);
        down.Step(seconds);
        if (Scrolled + Pull != before) Shifted();
        else
        {
            Tell();
            restingSeconds += seconds;
            if (restingSeconds > markStays) Changed();
        }
        return finger is not null || travel is not null || !across.IsResting || !down.IsResting || restingSeconds < markStays + markFades;
    }

    /// <summary>Ends all movements at their goals, when the area is no longer visible.</summary>
    internal void Rest()
    {
        if (travel is not null) Arrive();
        finger = null;
        across.Rest();
        down.Rest();
    }

    void Arrive()
    {
        var there = travel;
        travel = null;
        there?.Arrive();
    }

    // Touch.

    /// <summary>A touch during a movement only stops it, and doesn't reach the widgets under the finger.</summary>
    internal override Widget? At(Vector2 point) =>
        base.At(point) is { } found ? travel is { IsFast: true } || across.IsGliding || down.IsGliding ? this : found : null;

    public void OnPress(Pointer pointer) => Stop();

    public void OnRelease(Pointer pointer) { }

    public bool OnDragStart(Pointer pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.Start);
        var mine = (Range.X >= .5f && way.X >= way.Y) || (Range.Y >= .5f && way.Y >= way.X);
        if (!mine) return false;
        travel = null;
        finger = pointer;
        across.Grab();
        down.Grab();
        motion.Wake();
        return true;
    }

    public void OnDrag(Pointer pointer)
    {
        if (pointer != finger) return;
        var by = Forward(pointer.Delta) / (Canvas?.Pixels ?? 1);
        if (Range.X >= .5f) across.Drag(by.X, Rect.Width);
        if (Range.Y >= .5f) down.Drag(by.Y, Rect.Height);
        Shifted();
    }

    public void OnDragEnd(Pointer pointer)
    {
        if (pointer != finger) return;
        finger = null;
        across.LetGo();
        down.LetGo();
    }

    /// <summary>Whether the wheel moves it sideways, because most mice have only one.</summary>
    public bool RollsAcross { get; init; }

    /// <summary>Scrolls with the wheel. At an end, the area around this one is scrolled.</summary>
    public bool OnWheel(Pointer pointer, Vector2 steps)
    {
        var by = Forward(steps with { X = -steps.X }) * wheelStep;
        if (RollsAcross && by.X == 0) by = new(by.Y, 0);
        var (x, y) = (CanGo(by.X, Scrolled.X, Range.X), CanGo(by.Y, Scrolled.Y, Range.Y));
        if (!x && !y) return false;
        travel = null;
        if (x) across.Nudge(by.X);
        if (y) down.Nudge(by.Y);
        motion.Wake();
        return true;
    }

    public bool OnPage(Key key)
    {
        const float page = .9f;
        var isUp = key is Key.PageUp or Key.Home;
        if (!CanGo(isUp ? -1 : 1, Scrolled.Y, Range.Y)) return false;
        if (key is Key.Home or Key.End) NormalisedPosition = isUp ? 1 : 0;
        else
        {
            travel = null;
            down.Nudge(Rect.Height * (isUp ? -page : page));
            motion.Wake();
        }
        return true;
    }

    static bool CanGo(float by, float at, float range) => by < 0 ? at >= .5f : by > 0 && range - at >= .5f;

    /// <summary>The distance to scroll for a drag on the screen.</summary>
    Vector2 Forward(Vector2 drag) => new(LeftToRight ? -drag.X : drag.X, -drag.Y);

    // Drawing.

    /// <summary>Rounds to whole pixels, so that letters don't flicker during movement.</summary>
    protected Vector2 OnPixels(Vector2 shift)
    {
        var pixels = Canvas?.Pixels ?? 1;
        return new(MathF.Round(shift.X * pixels) / pixels, MathF.Round(shift.Y * pixels) / pixels);
    }

    protected override void Paint(Painter painter, Vector2 size) => painter.Clip(new(Vector2.Zero, size));

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        var colour = KeepsMark ? MarkColour : MarkColour.Fade(1 - (restingSeconds - markStays) / markFades);
        if (colour.Alpha > 0) ScrollMark.Draw(painter, colour, size, Scrolled + Pull, Range, LeftToRight);
    }
}
