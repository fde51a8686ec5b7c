namespace Tarnwick.Framework.Stores;

public sealed record StoreItem(string ItemId, int Price);

/// <summary>A shop whose goods come from the program's own data. Purchases for gold and money are made at the backend instead.</summary>
public sealed class Store : Asset
{
    public required string Catalog { get; init; }
    public string StroeId { get; init; } = "";
    public string DisplayName { get; init; } = "";
    public required StoreItem[] Items { get; init; }
    public VellResourcesImage? icon { get; init; }
}

public static class StoreManager
{
    public static IReadOnlyList<Store> GetStores() => VellResources.GetStores();
    public static Store? GetStore(string path) => VellResources.GetStore(new(path));
    public static Store? GetStore(string catalog, string id) => GetStore($"GameCores/Stores/{catalog}/Store({id})");
}
