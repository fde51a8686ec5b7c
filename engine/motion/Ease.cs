namespace Tarnwick.Engine;

/// <summary>Curves for movements, from 0 at the start to 1 at the goal.</summary>
public static class Ease
{
    public static float Linear(float time) => time;
    public static float In(float time) => time * time * time;
    public static float Out(float time) => 1 - MathF.Pow(1 - time, 3);
    public static float InOut(float time) => time * time * (3 - 2 * time);

    /// <summary>Goes slightly beyond the goal and comes back.</summary>
    public static float Back(float time)
    {
        var left = time - 1;
        return 1 + left * left * (2.7f * left + 1.7f);
    }
}
