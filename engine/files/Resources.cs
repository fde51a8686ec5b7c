namespace Tarnwick.Engine;

/// <summary>
/// Loads assets by name without extension, such as "Players/Player": pictures, videos, sounds, registered kinds of data files, and whatever code has added.
/// </summary>
public class Resources
{
    readonly GameProcess process = GameProcess.Current;
    readonly List<Kind> kinds = [];
    readonly Dictionary<string, List<object>> added = [];
    readonly Dictionary<string, object?> loaded = [];
    readonly HashSet<(Type, string)> missed = [];

    public Resources()
    {
        kinds.Add(new(typeof(Picture), "pictures", [".svg", ".png"], (name, _) => process.The<Pictures>().Get(name)));
        kinds.Add(new(typeof(Video), "videos", [".webp"], static (_, path) => new Video(path)));
        kinds.Add(new(typeof(Clip), "sounds", [".ogg", ".wav"], static (_, path) => Clip.Load(path)));
    }

    /// <summary>Adds an asset created by code.</summary>
    public void Add(string name, object asset)
    {
        if (!added.TryGetValue(name, out var known)) added[name] = known = [];
        known.Add(asset);
    }

    /// <summary>Registers the folder of the content with data files of this kind.</summary>
    public void AddData<T>(string folder) where T : class =>
        kinds.Add(new(typeof(T), folder, [DataFile.Ending], (name, _) => DataFile.Read<T>(Path.Combine(folder, name))));

    /// <summary>The asset of this kind and name. If there is none, it returns null and logs that once.</summary>
    public virtual T? Get<T>(string name) where T : class
    {
        var asset = Find<T>(name);
        if (asset is null && missed.Add((typeof(T), name)))
            process.Log.Warning("Resources", $"There is no {typeof(T).Name} called \"{name}\".");
        return asset;
    }

    /// <summary>All assets of a kind in a folder and its subfolders, by name.</summary>
    public virtual IReadOnlyList<T> All<T>(string folder = "") where T : class
    {
        var start = folder.Length == 0 ? "" : folder.TrimEnd('/') + "/";
        var files = kinds.Where(static k => k.Type.IsAssignableTo(typeof(T))).SelectMany(static k => Content.Names(k.Folder, k.Endings));
        var names = added.Keys.Concat(files).Where(name => name.StartsWith(start, StringComparison.Ordinal));
        return [.. names.Distinct().Order(StringComparer.Ordinal).Select(Find<T>).OfType<T>()];
    }

    /// <summary>Drops a loaded asset. It is read again when it is next needed.</summary>
    public void UnloadAsset(object asset)
    {
        foreach (var (path, known) in loaded)
            if (known == asset) loaded.Remove(path);
        if (asset is Picture picture && process.Has<Pictures>(out var pictures)) pictures.Unload(picture);
    }

    /// <summary>Drops loaded assets that are no longer referenced.</summary>
    public virtual void UnloadUnused()
    {
        var held = LetGo();
        GC.Collect();
        foreach (var (path, asset) in held)
            if (asset.Target is { } used) loaded[path] = used;
    }

    List<(string Path, WeakReference Asset)> LetGo()
    {
        List<(string, WeakReference)> held = [.. loaded.Select(static pair => (pair.Key, new WeakReference(pair.Value)))];
        loaded.Clear();
        if (process.Has<Pictures>(out var pictures)) pictures.Unload();
        return held;
    }

    T? Find<T>(string name) where T : class
    {
        if (added.TryGetValue(name, out var known) && known.OfType<T>().FirstOrDefault() is { } made) return made;
        foreach (var kind in kinds)
        {
            if (!kind.Type.IsAssignableTo(typeof(T)) || Content.Find(kind.Folder, name, kind.Endings) is not { } path) continue;
            if (!loaded.TryGetValue(path, out var asset)) loaded[path] = asset = kind.Load(name, path);
            return (T?)asset;
        }
        return null;
    }

    sealed record Kind(Type Type, string Folder, string[] Endings, Func<string, string, object?> Load);
}
