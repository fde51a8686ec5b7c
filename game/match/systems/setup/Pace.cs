namespace Tarnwick.Match.Systems;

/// <summary>Speed of this process's match. Its times are made for people who talk, and some decks need only a share of them.</summary>
public sealed class Pace(float share)
{
    public Pace() : this(1) { }

    /// <summary>How long these seconds last in this match. They never fall below the minimum.</summary>
    public static float Of(float seconds, float least = 1) =>
        MathF.Max(MathF.Round(seconds * GameProcess.Current.The<Pace>().Share), MathF.Min(seconds, least));

    float Share { get; } = Math.Clamp(share, .2f, 1);
}
