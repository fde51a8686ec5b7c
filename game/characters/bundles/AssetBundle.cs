using System.IO.Compression;

namespace Tarnwick.Characters;

/// <summary>Definitions of outfits, emojis and items by name. A folder's are read when one is first needed.</summary>
public sealed class AssetBundle(string folder)
{
    /// <summary>Far more than any definition needs, and than all files of a bundle need together. A few packed bytes could fill the phone's memory.</summary>
    const int MostBytes = 1 << 20, MostInAll = 1 << 26;

    readonly Lazy<Dictionary<string, Asset>> definitions = new(() => Read(kind => Files(folder, kind)), isThreadSafe: false);

    /// <summary>Opens a downloaded bundle. Fails if the file is broken or contains nobody who could sit at a table.</summary>
    public static AssetBundle Open(string file)
    {
        using var archive = ZipFile.OpenRead(file);
        if (archive.Entries.Sum(static entry => entry.Length) > MostInAll) throw new InvalidDataException("It is far too long.");
        // Outfits may be made of pictures that came with them.
        GameProcess.Current.The<Pictures>().Downloaded = Files(archive, "pictures", ".svg", ".png")
            .ToDictionary(static picture => Path.ChangeExtension(picture.Name["pictures/".Length..], null), static picture => picture.Contents);
        var found = Read(kind => Files(archive, kind, ".json"));
        var bundle = new AssetBundle(found);
        return bundle.People.Count > 0 ? bundle : throw new InvalidDataException("It has no outfit for a whole person.");
    }

    AssetBundle(Dictionary<string, Asset> definitions) : this("") => this.definitions = new(definitions);

    public static string Outfit(string id) => $"Outfit {id}";
    public static string Emoji(string id) => $"Emoji {id}";
    public static string Item(string id) => $"Item({id})";

    /// <summary>Characters for players without one of their own, sorted by id.</summary>
    public IReadOnlyList<OutfitCustom> People => field ??=
    [
        .. definitions.Value.Values.OfType<OutfitCustom>().Where(static outfit => outfit.IsPerson)
            .OrderBy(static person => person.id.Length).ThenBy(static person => person.id, StringComparer.Ordinal),
    ];

    /// <summary>The asset with this name and type, or null. Templates come from the program itself, not from the bundle.</summary>
    public T? LoadAsset<T>(string name) where T : class => typeof(T).IsAssignableTo(typeof(Asset))
        ? definitions.Value.GetValueOrDefault(name) as T
        : GameProcess.Current.The<Resources>().Get<T>(name);

    static Dictionary<string, Asset> Read(Func<string, IEnumerable<(string Name, byte[] Json)>> files)
    {
        var found = new Dictionary<string, Asset>();
        foreach (var outfit in Definitions<OutfitCustom>("outfits")) found[Outfit(outfit.id)] = outfit;
        foreach (var emoji in Definitions<EmoOutfit>("emojis")) found[Emoji(emoji.id)] = emoji;
        foreach (var item in Definitions<ItemObject>("items")) found[Item(item.ItemId)] = item;
        return found;

        IEnumerable<T> Definitions<T>(string kind) where T : Asset => files(kind).Select(static file => DataFile.Read<T>(file.Name, file.Json)).OfType<T>();
    }

    static IEnumerable<(string, byte[])> Files(string folder, string kind) =>
        Path.Combine(folder, kind) is var place && Directory.Exists(place)
            ? Directory.EnumerateFiles(place, "*.json", SearchOption.AllDirectories).Select(static file => (file, File.ReadAllBytes(file)))
            : [];

    static IEnumerable<(string Name, byte[] Contents)> Files(ZipArchive archive, string kind, params string[] endings)
    {
        foreach (var entry in archive.Entries)
        {
            if (!entry.FullName.StartsWith($"{kind}/", StringComparison.Ordinal) || !endings.Contains(Path.GetExtension(entry.Name))) continue;
            if (entry.Length > MostBytes) throw new InvalidDataException($"{entry.FullName} is far too long.");
            var json = new byte[entry.Length];
            using (var contents = entry.Open()) contents.ReadExactly(json);
            yield return (entry.FullName, json);
        }
    }
}
