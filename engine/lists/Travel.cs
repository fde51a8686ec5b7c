using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A movement to a goal in a given time. The remaining distance is calculated in each frame, because the goal may move.</summary>
sealed class Travel(Func<Vector2> ahead, Action arrive, double seconds)
{
    double age;
    float done;

    public bool IsFast => done < .9f;

    /// <summary>The distance for this frame; null at the end.</summary>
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
