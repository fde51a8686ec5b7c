namespace Tarnwick.Framework;

/// <summary>Something that can be owned.</summary>
public interface IItem
{
    string ItemId { get; }
    string DisplayName { get; }
    string Catalog { get; }
    string ItemClass { get; }

    /// <summary>The id of the owned instance.</summary>
    string UniqId { get; }
}

/// <summary>What an item of the store or of an inventory is. An owned one is a copy that also knows its instance.</summary>
public class ItemObject : Asset, IItem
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

    public string UniqId { get; set; } = "";
}

public sealed class ItemObjectStatable : ItemObject
{
    public StatHandler Stats { get; init; } = new([]);
}
