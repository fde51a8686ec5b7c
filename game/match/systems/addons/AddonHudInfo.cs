namespace Tarnwick.Match.Systems;

/// <summary>How a phone shows an add-on.</summary>
public sealed record AddonHudInfo
{
    public VellResourcesImage icon { get; init; } = new("icons/star");
    public required string title { get; init; }

    /// <summary>What the players should know of it.</summary>
    public string information { get; init; } = "";

    /// <summary>What it says while it runs; a name in braces stands for that variable of the add-on.</summary>
    public string text { get; init; } = "";

    /// <summary>Of all add-ons, by their names.</summary>
    public static Dictionary<string, AddonHudInfo> All => DataFile.Read<Dictionary<string, AddonHudInfo>>("addons") ?? [];
}
