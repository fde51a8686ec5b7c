namespace Tarnwick.Match.Client;

/// <summary>How a phone shows an ability.</summary>
public sealed record AbilityHudInfo
{
    public Colour color { get; init; } = Palette.SaffronLight;

    /// <summary>What the player is asked while he chooses somebody.</summary>
    public string question { get; init; } = "چه کسی را انتخاب می‌کنی؟";

    /// <summary>What he is told when he has used it; {0} is on whom.</summary>
    public string chosen { get; init; } = "انتخابت: {0}";
}
