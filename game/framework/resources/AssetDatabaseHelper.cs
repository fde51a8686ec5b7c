namespace Tarnwick.Framework;

public static class AssetDatabaseHelper
{
    // Some are of editors with formats of their own, from which data files may come.
    static readonly string[] endings =
        [".png", ".jpg", ".jpeg", ".psd", ".tga", ".tiff", ".gif", ".bmp", ".prefab", ".obj", ".PNG", ".mp3", ".wav", ".mp4", ".asset"];

    /// <summary>The name for loading an asset, from a path in data files: the part after "Resources/" without extension.</summary>
    public static string FilenameExtract(string? path) =>
        path?.Split("Resources/") is [_, var name, ..]
            ? endings.Aggregate(name, static (name, ending) => name.Replace(ending, ""))
            : path ?? "";
}
