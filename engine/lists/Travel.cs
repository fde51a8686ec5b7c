using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A way to a goal in a given time. What is still ahead is asked anew each time, because the goal may move.</summary>
sealed class Travel(Func<Vector2> ahead, Action arrive, double seconds)
{
    double age;
    float done;

    public bool IsFast => done < .9f;

    /// <summary>How far to go in this frame; none when the goal is reached.</summary>
    public Vector2? Next(float passed)
    {
        age += passed;
        if (age >= seconds) return null;
        var share = Ease.Out((float)(age / seconds));
        var step = ahead() * (share - done) / (1 - done);
        done = share;
        return step;
    }

    public void Arrive() => arrive();
}
