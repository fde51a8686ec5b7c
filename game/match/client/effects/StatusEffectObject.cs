namespace Tarnwick.Match.Client;

/// <summary>How a status effect is seen: as a mark at the player's seat, or by what his figure does.</summary>
public sealed record StatusEffectObject
{
    public VellResourcesImage? icon { get; init; }
    public string text { get; init; } = "";
    public Colour color { get; init; }
    public Pose pose { get; init; }

    /// <summary>The seconds for which it stays at least, however soon the effect ends.</summary>
    public double leastTime { get; init; }
}
