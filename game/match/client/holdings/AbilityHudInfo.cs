namespace Tarnwick.Match.Client;

/// <summary>How a phone shows an ability.</summary>
public sealed record AbilityHudInfo
{
    public Colour color { get; init; } = Palette.SaffronLight;

    /// <summary>What the player is asked while he chooses somebody.</summary>
    public string question { get; init; } = "چه کسی را انتخاب می‌کنی؟";

    /// <summary>The message that explains it to him while he chooses by day, when there is no room for a question.</summary>
    public string explanation { get; init; } = "";

    /// <summary>What he is told when he has used it; {0} is on whom.</summary>
    public string chosen { get; init; } = "انتخابت: {0}";
}
