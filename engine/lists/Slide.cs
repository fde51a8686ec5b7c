namespace Tarnwick.Engine;

/// <summary>
/// Scrolling in one direction: follows a finger, glides on when released, and gives way at the ends. The owner moves the content as far as the ends allow, and
/// returns the rest.
/// </summary>
sealed class Slide(Func<float, float> advance)
{
    const float slowest = 20, fastest = 12000, stiffness = 17, fingerGlide = .3f, wheelGlide = .07f;

    float speed, moved, window, glide;
    bool held, overshoots, isPulled;

    /// <summary>How far the content is pulled beyond its end.</summary>
    public float Pull { get; private set; }

    public bool IsResting => !held && speed == 0 && Pull == 0;

    /// <summary>Whether it moves so fast that a touch is meant to stop it.</summary>
    public bool IsGliding => !held && Math.Abs(speed) > slowest * 5;

    public void Grab() => (held, speed, moved) = (true, 0, 0);

    public void Drag(float by, float window)
    {
        this.window = window;
        moved += by;
        var beyond = Pull == 0 ? advance(by) : Unresisted(Pull) + by;
        // When the finger comes back from beyond an end, the content moves with it again.
        if (Pull != 0 && beyond * Pull < 0) beyond = advance(beyond);
        Pull = Resisted(beyond);
    }

    public void LetGo()
    {
        (held, overshoots, glide) = (false, true, fingerGlide);
        speed = Pull != 0 || Math.Abs(speed) < slowest * 5 ? 0 : Math.Clamp(speed, -fastest, fastest);
    }

    /// <summary>Moves on by a distance, as for a step of the wheel. Several steps add up.</summary>
    public void Nudge(float by)
    {
        if (overshoots) speed = 0;
        (overshoots, glide) = (false, wheelGlide);
        speed += by / glide;
    }

    /// <summary>Pulls the content beyond its end, as when following another view. It springs back when that stops.</summary>
    public void PullTo(float beyond, float window)
    {
        (speed, isPulled) = (0, true);
        Pull = Math.Clamp(beyond, -window / 2, window / 2);
    }

    public void Stop() => speed = 0;

    public void Rest() => (held, speed, Pull) = (false, 0, 0);

    public void Step(float seconds)
    {
        if (held)
        {
            speed = float.Lerp(speed, moved / seconds, 1 - MathF.Exp(-seconds / .04f));
            moved = 0;
        }
        else if (isPulled) isPulled = false;
        else if (Pull != 0) SpringBack(seconds);
        else if (speed != 0) GlideOn(seconds);
    }

    void GlideOn(float seconds)
    {
        var slowed = MathF.Exp(-seconds / glide);
        var beyond = advance(speed * glide * (1 - slowed));
        speed *= slowed;
        if (beyond != 0 && overshoots) Pull = beyond;
        else if (beyond != 0 || Math.Abs(speed) < slowest) speed = 0;
    }

    void SpringBack(float seconds)
    {
        var (push, slowed) = (speed + stiffness * Pull, MathF.Exp(-stiffness * seconds));
        var next = (Pull + push * seconds) * slowed;
        speed = (speed - stiffness * push * seconds) * slowed;
        if (Math.Abs(next) < .5f && Math.Abs(speed) < slowest || next * Pull < 0) (next, speed) = (0, 0);
        Pull = next;
    }

    // Resistance beyond an end, which grows with the distance.

    float Resisted(float beyond) => beyond * window / (2 * (Math.Abs(beyond) + window));

    float Unresisted(float pull) => 2 * pull * window / Math.Max(1, window - 2 * Math.Abs(pull));
}
