namespace Tarnwick.Engine;

/// <summary>Data files that come with the program: texts, pictures, fonts, sounds.</summary>
public static class Content
{
    public static string Root { get; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static string PathOf(string name) => Path.Combine(Root, name);

    /// <summary>The path of a file in a folder of the content, by its name without extension, such as "Players/Player".</summary>
    public static string? Find(string folder, string name, params ReadOnlySpan<string> endings)
    {
        // The name may come from a server, so it must not lead out of the folder.
        if (name.Length == 0 || Path.IsPathRooted(name) || name.Split('/', '\\').Contains("..")) return null;
        foreach (var ending in endings)
            if (PathOf(Path.Combine(folder, name + ending)) is var path && File.Exists(path)) return path;
        return null;
    }

    /// <summary>The names without extension of all files in a folder of the content and its subfolders.</summary>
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
