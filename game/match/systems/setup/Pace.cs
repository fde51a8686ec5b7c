namespace Tarnwick.Match.Systems;

/// <summary>How fast the match of this process goes: its times are made for people who talk, and a deck may need only a part of them.</summary>
public sealed class Pace(float share)
{
    public Pace() : this(1) { }

    /// <summary>What so many seconds are in this match. No pace takes the least of them away.</summary>
    public static float Of(float seconds, float least = 1) =>
        MathF.Max(MathF.Round(seconds * GameProcess.Current.The<Pace>().Share), MathF.Min(seconds, least));

    float Share { get; } = Math.Clamp(share, .2f, 1);
}
