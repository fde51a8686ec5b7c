namespace Tarnwick.Engine;

/// <summary>
/// One direction of scrolling: it follows a finger, glides on when let go, and gives way softly at the ends.
/// Its owner moves the content as far as the ends allow and answers what was left over.
/// </summary>
sealed class Slide(Func<float, float> advance)
{
    const float slowest = 20, fastest = 12000, stiffness = 17, fingerGlide = .3f, wheelGlide = .07f;

    float speed, moved, window, glide;
    bool held, soft, led;

    /// <summary>How far the content is pulled beyond its end.</summary>
    public float Pull { get; private set; }

    public bool IsResting => !held && speed == 0 && Pull == 0;

    /// <summary>Whether it moves so fast that a touch can only mean to stop it.</summary>
    public bool IsGliding => !held && Math.Abs(speed) > slowest * 5;

    public void Grab() => (held, speed, moved) = (true, 0, 0);

    public void Drag(float by, float window)
    {
        this.window = window;
        moved += by;
        var beyond = Pull == 0 ? advance(by) : Hard(Pull) + by;
        // A finger that comes back from beyond an end takes the content along from there.
        if (Pull != 0 && beyond * Pull < 0) beyond = advance(beyond);
        Pull = Soft(beyond);
    }

    public void LetGo()
    {
        (held, soft, glide) = (false, true, fingerGlide);
        speed = Pull != 0 || Math.Abs(speed) < slowest * 5 ? 0 : Math.Clamp(speed, -fastest, fastest);
    }

    /// <summary>Moves on by so much, as for a turn of the wheel; several turns add up.</summary>
    public void Nudge(float by)
    {
        if (soft) speed = 0;
        (soft, glide) = (false, wheelGlide);
        speed += by / glide;
    }

    /// <summary>Takes the content beyond its end, as when another view leads; left alone, it comes back.</summary>
    public void PullTo(float beyond, float window)
    {
        (speed, led) = (0, true);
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
        else if (led) led = false;
        else if (Pull != 0) SpringBack(seconds);
        else if (speed != 0) GlideOn(seconds);
    }

    void GlideOn(float seconds)
    {
        var slowed = MathF.Exp(-seconds / glide);
        var beyond = advance(speed * glide * (1 - slowed));
        speed *= slowed;
        if (beyond != 0 && soft) Pull = beyond;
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

    // The further a finger pulls beyond an end, the less it moves.

    float Soft(float beyond) => beyond * window / (2 * (Math.Abs(beyond) + window));

    float Hard(float pull) => 2 * pull * window / Math.Max(1, window - 2 * Math.Abs(pull));
}
