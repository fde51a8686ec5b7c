namespace Tarnwick.Match.Systems;

/// <summary>How a phone shows an add-on.</summary>
public sealed record AddonHudInfo
{
    public VellResourcesImage icon { get; init; } = new("icons/star");
    public required string title { get; init; }

    /// <summary>The add-on's explanation for players.</summary>
    public string information { get; init; } = "";

    /// <summary>Shown while the add-on runs; a name in braces stands for that variable of the add-on.</summary>
    public string text { get; init; } = "";

    /// <summary>All add-ons, by name.</summary>
    public static Dictionary<string, AddonHudInfo> All => DataFile.Read<Dictionary<string, AddonHudInfo>>("addons") ?? [];
}
