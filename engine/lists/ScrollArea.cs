using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// A window onto something larger that a finger, the wheel or code moves.
/// Lengths count from where reading begins: the top, and the right side.
/// </summary>
public abstract class ScrollArea : Widget, IPressed, IDragged, IWheeled
{
    const float wheelStep = 180, markStays = .6f, markFades = .3f;

    readonly Slide across, down;
    readonly ScrollMotion motion;
    Travel? travel;
    Pointer? finger;
    (Vector2, Vector2) told;
    float still = markStays + markFades;

    protected ScrollArea(string name) : base(name)
    {
        across = new(by => Advance(new(by, 0)).X);
        down = new(by => Advance(new(0, by)).Y);
        Add(motion = new ScrollMotion(this) { Enabled = false });
    }

    public bool LeftToRight { get; set { field = value; Relayout(); } }

    /// <summary>The colour of the thin mark that shows the place while it moves.</summary>
    public Colour MarkColour { get; set { field = value; Changed(); } } = Colour.White.Fade(.45f);

    /// <summary>Where it is: 1 at the top, 0 at the bottom, and also when everything can be seen.</summary>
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
            // The ends are certain, also where the length of the content is a guess.
            Advance(new(0, value <= 0 ? float.PositiveInfinity : value >= 1 ? float.NegativeInfinity : (1 - value) * Range.Y - Scrolled.Y));
            Shifted();
        }
    }

    /// <summary>It was moved, or its content changed its length. Tells the normalised position.</summary>
    public Signal<float> Moved { get; } = new();

    /// <summary>How far it can be scrolled.</summary>
    protected abstract Vector2 Range { get; }

    /// <summary>How far it is scrolled, always within its range.</summary>
    protected abstract Vector2 Scrolled { get; }

    /// <summary>Scrolls as far as the ends allow, and answers what was left over.</summary>
    protected abstract Vector2 Advance(Vector2 by);

    /// <summary>How far it is pulled beyond an end.</summary>
    protected Vector2 Pull => new(across.Pull, down.Pull);

    protected sealed override bool HidesOutside => true;

    protected override bool IsSolid => true;

    float Normalised => Range.Y < .5f ? 0 : Math.Clamp(1 - Scrolled.Y / Range.Y, 0, 1);

    /// <summary>Ends every movement where it is.</summary>
    public void Stop()
    {
        travel = null;
        across.Stop();
        down.Stop();
    }

    /// <summary>Whether it can be measured now: a process without a screen never does.</summary>
    protected bool IsOnScreen => IsActive && GameProcess.Current.Has<Screen>(out _);

    /// <summary>Brings the layout up to date.</summary>
    protected void Refresh()
    {
        if (IsOnScreen) LayoutNow();
    }

    /// <summary>Goes to a place in so many seconds, or at once.</summary>
    protected void Go(Func<Vector2> ahead, Action arrive, double seconds)
    {
        Stop();
        if (seconds > 0 && IsOnScreen) travel = new(ahead, arrive, seconds);
        else arrive();
        motion.Wake();
    }

    /// <summary>Follows someone who leads: in each direction only when it is led elsewhere.</summary>
    protected void Lead(Vector2 to)
    {
        var from = Scrolled + Pull;
        if (to == from) return;
        travel = null;
        var beyond = Advance(to - Scrolled);
        if (to.X != from.X) across.PullTo(beyond.X, Rect.Width);
        if (to.Y != from.Y) down.PullTo(beyond.Y, Rect.Height);
        Shifted();
    }

    /// <summary>How far to scroll until a stretch is seen: as little as possible, and its start when it is too long.</summary>
    protected static float Into(float start, float length, float window) =>
        start < 0 ? start : Math.Min(start, Math.Max(0, start + length - window));

    /// <summary>After a layout the content may lie elsewhere: whoever listens hears it in the next frame.</summary>
    protected void Rearranged()
    {
        if (HasNews) motion.Wake();
    }

    protected void Shifted()
    {
        still = 0;
        Changed();
        Tell();
        motion.Wake();
    }

    protected virtual bool HasNews => told != (Scrolled + Pull, Range);

    protected virtual void Tell()
    {
        var now = (Scrolled + Pull, Range);
        if (told == now) return;
        told = now;
        if (Moved.IsBound) Moved.Raise(Normalised);
    }

    /// <summary>One frame of movement; false when nothing is left to do.</summary>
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
            still += seconds;
            if (still > markStays) Changed();
        }
        return finger is not null || travel is not null || !across.IsResting || !down.IsResting || still < markStays + markFades;
    }

    /// <summary>What nobody sees any more is at its goal at once.</summary>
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

    /// <summary>A touch on what glides stops it and means nothing to the widgets under the finger.</summary>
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

    /// <summary>Turns the wheel's steps into movement; at an end, whoever lies above goes on.</summary>
    public bool OnWheel(Pointer pointer, Vector2 steps)
    {
        var by = Forward(steps with { X = -steps.X }) * wheelStep;
        var (x, y) = (CanGo(by.X, Scrolled.X, Range.X), CanGo(by.Y, Scrolled.Y, Range.Y));
        if (!x && !y) return false;
        travel = null;
        if (x) across.Nudge(by.X);
        if (y) down.Nudge(by.Y);
        motion.Wake();
        return true;
    }

    static bool CanGo(float by, float at, float range) => by < 0 ? at >= .5f : by > 0 && range - at >= .5f;

    /// <summary>How far the content advances when something drags it by so much on the screen.</summary>
    Vector2 Forward(Vector2 drag) => new(LeftToRight ? -drag.X : drag.X, -drag.Y);

    // Drawing.

    /// <summary>Content that stands on whole pixels keeps its letters still while it moves.</summary>
    protected Vector2 OnPixels(Vector2 shift)
    {
        var pixels = Canvas?.Pixels ?? 1;
        return new(MathF.Round(shift.X * pixels) / pixels, MathF.Round(shift.Y * pixels) / pixels);
    }

    protected override void Paint(Painter painter, Vector2 size) => painter.Clip(new(Vector2.Zero, size));

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        var colour = MarkColour.Fade(1 - (still - markStays) / markFades);
        if (colour.Alpha > 0) ScrollMark.Draw(painter, colour, size, Scrolled + Pull, Range, LeftToRight);
    }
}
