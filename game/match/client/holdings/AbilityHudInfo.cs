namespace Tarnwick.Match.Client;

public sealed record AbilityHudInfo
{
    public Colour color { get; init; } = Palette.SaffronLight;

    /// <summary>Shown while the player chooses a target.</summary>
    public string question { get; init; } = "چه کسی را انتخاب می‌کنی؟";

    /// <summary>The message shown instead by day, when there is no room for a question.</summary>
    public string explanation { get; init; } = "";

    /// <summary>Shown after the choice; {0} is the target.</summary>
    public string chosen { get; init; } = "انتخابت: {0}";
}
