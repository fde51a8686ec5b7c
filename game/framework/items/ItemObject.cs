namespace Tarnwick.Framework;

/// <summary>An item that can be owned.</summary>
public interface IItem
{
    string ItemId { get; }
    string DisplayName { get; }
    string Catalog { get; }
    string ItemClass { get; }

    /// <summary>Id of this owned item.</summary>
    string UniqId { get; }
}

/// <summary>Definition of an item for the store and inventories. An owned item is a copy with its own id.</summary>
public class ItemObject : Asset, IItem
{
    public required string ItemId { get; init; }
    public string DisplayName { get; init; } = "";
    public string Catalog { get; init; } = "";
    public string ItemClass { get; init; } = "";
    public string Description { get; init; } = "";
    public VellResourcesImage? Icon { get; init; }
    public VellResourcesObject? Model { get; init; }

    /// <summary>Custom data of the owned item.</summary>
    public string Custom { get; set; } = "";

    public string UniqId { get; set; } = "";

    /// <summary>Further data from the item's author.</summary>
    public CustomStringDataHandler customData { get; init; } = new();
}

public static class Extensions_Item
{
    /// <summary>A new list that starts with the items marked as "Default", in reverse order.</summary>
    public static List<T> SortToDefault<T>(this IEnumerable<T>? items) where T : ItemObject
    {
        var (usual, others) = (new List<T>(), new List<T>());
        foreach (var item in items ?? [])
            if (item.customData.GetValue("Default", out _)) usual.Insert(0, item);
            else others.Add(item);
        return [.. usual, .. others];
    }

    /// <summary>JSON with each item's catalogue by its id.</summary>
    public static string ToJson(this IEnumerable<IItem>? items)
    {
        var catalogues = new JsonObject();
        foreach (var item in items ?? []) catalogues.Add(item.ItemId, item.Catalog);
        return catalogues.ToString();
    }

    public static JsonObject FromJson(string text) => (JsonObject?)VellSimpleJson.DeserializeObject(text) ?? [];
}

public sealed class ItemObjectStatable : ItemObject
{
    public StatHandler Stats { get; init; } = new([]);
}
