namespace Tarnwick.Framework;

/// <summary>What an item of the store or of an inventory is. An owned one is a copy that also knows its instance.</summary>
public class ItemObject : Asset
{
    public required string ItemId { get; init; }
    public string DisplayName { get; init; } = "";
    public string Catalog { get; init; } = "";
    public string ItemClass { get; init; } = "";
    public string Description { get; init; } = "";
    public VellResourcesImage? Icon { get; init; }
    public VellResourcesObject? Model { get; init; }

    /// <summary>The custom data of the owned instance.</summary>
    public string Custom { get; set; } = "";

    /// <summary>The id of the owned instance.</summary>
    public string UniqId { get; set; } = "";
}

public sealed class ItemObjectStatable : ItemObject
{
    public StatHandler Stats { get; init; } = new([]);
}
