namespace Tarnwick.Engine;

/// <summary>
/// What is loaded by a name without ending, such as "Players/Player": pictures, moving ones, sounds, data files of kinds made known here,
/// and templates or other assets that code has added.
/// </summary>
public sealed class Resources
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

    /// <summary>Makes an asset known that code has made.</summary>
    public void Add(string name, object asset)
    {
        if (!added.TryGetValue(name, out var known)) added[name] = known = [];
        known.Add(asset);
    }

    /// <summary>Tells in which folder of the content the data files of a kind lie.</summary>
    public void AddData<T>(string folder) where T : class =>
        kinds.Add(new(typeof(T), folder, [DataFile.Ending], (name, _) => DataFile.Read<T>(Path.Combine(folder, name))));

    /// <summary>The one asset of this kind and name. When there is none, it is null and the log says so once.</summary>
    public T? Get<T>(string name) where T : class
    {
        var asset = Find<T>(name);
        if (asset is null && missed.Add((typeof(T), name)))
            process.Log.Warning("Resources", $"There is no {typeof(T).Name} called \"{name}\".");
        return asset;
    }

    /// <summary>All assets of a kind in a folder and those below, by name.</summary>
    public IReadOnlyList<T> All<T>(string folder = "") where T : class
    {
        var start = folder.Length == 0 ? "" : folder.TrimEnd('/') + "/";
        var files = kinds.Where(static k => k.Type.IsAssignableTo(typeof(T))).SelectMany(static k => Content.Names(k.Folder, k.Endings));
        var names = added.Keys.Concat(files).Where(name => name.StartsWith(start, StringComparison.Ordinal));
        return [.. names.Distinct().Order(StringComparer.Ordinal).Select(Find<T>).OfType<T>()];
    }

    /// <summary>Forgets the loaded assets that nobody holds any more.</summary>
    public void UnloadUnused()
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
