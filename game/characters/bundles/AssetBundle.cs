namespace Tarnwick.Characters;

/// <summary>The definitions of outfits, emojis and items by their names. They are read when one is first asked for.</summary>
public sealed class AssetBundle(string folder)
{
    readonly Lazy<Dictionary<string, Asset>> definitions = new(() => Read(folder), isThreadSafe: false);

    public static string Outfit(string id) => $"Outfit {id}";
    public static string Emoji(string id) => $"Emoji {id}";
    public static string Item(string id) => $"Item({id})";

    /// <summary>The people who sit down for players without a character of their own, in the order of their ids.</summary>
    public IReadOnlyList<OutfitCustom> People => field ??=
    [
        .. definitions.Value.Values.OfType<OutfitCustom>().Where(static outfit => outfit.IsPerson)
            .OrderBy(static person => person.id.Length).ThenBy(static person => person.id, StringComparer.Ordinal),
    ];

    /// <summary>The asset of this name and kind, or none. Pictures and templates are the program's own.</summary>
    public T? LoadAsset<T>(string name) where T : class => typeof(T).IsAssignableTo(typeof(Asset))
        ? definitions.Value.GetValueOrDefault(name) as T
        : GameProcess.Current.The<Resources>().Get<T>(name);

    static Dictionary<string, Asset> Read(string folder)
    {
        var found = new Dictionary<string, Asset>();
        foreach (var outfit in Definitions<OutfitCustom>("outfits")) found[Outfit(outfit.id)] = outfit;
        foreach (var emoji in Definitions<EmoOutfit>("emojis")) found[Emoji(emoji.id)] = emoji;
        foreach (var item in Definitions<ItemObject>("items")) found[Item(item.ItemId)] = item;
        return found;

        IEnumerable<T> Definitions<T>(string kind) where T : Asset =>
            Path.Combine(folder, kind) is var place && Directory.Exists(place) ? DataFile.ReadFolder<T>(place).Values : [];
    }
}
