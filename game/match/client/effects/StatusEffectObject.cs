namespace Tarnwick.Match.Client;

/// <summary>How a status effect is shown: as a mark at the seat, or by the figure's pose.</summary>
public sealed record StatusEffectObject
{
    public VellResourcesImage? icon { get; init; }
    public string text { get; init; } = "";
    public Colour color { get; init; }
    public Pose pose { get; init; }

    /// <summary>Minimum seconds for which it is shown, even if the effect ends sooner.</summary>
    public double leastTime { get; init; }
}
