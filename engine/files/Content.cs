namespace Tarnwick.Engine;

/// <summary>The data that lies beside the program: texts, pictures, fonts, sounds.</summary>
public static class Content
{
    public static string Root { get; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static string PathOf(string name) => Path.Combine(Root, name);

    /// <summary>The file of a name without its ending, such as "Players/Player", below a folder of the content.</summary>
    public static string? Find(string folder, string name, params ReadOnlySpan<string> endings)
    {
        // A name may come from a server: it must not lead out of the folder.
        if (name.Length == 0 || Path.IsPathRooted(name) || name.Split('/', '\\').Contains("..")) return null;
        foreach (var ending in endings)
            if (PathOf(Path.Combine(folder, name + ending)) is var path && File.Exists(path)) return path;
        return null;
    }

    /// <summary>The names without ending of all files below a folder of the content.</summary>
    public static IEnumerable<string> Names(string folder, params string[] endings)
    {
        var root = PathOf(folder);
        if (!Directory.Exists(root)) return [];
        return Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
            .Where(path => endings.Contains(Path.GetExtension(path)))
            .Select(path => Path.ChangeExtension(Path.GetRelativePath(root, path), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }
}
