namespace Tarnwick.Framework;

public static class AssetDatabaseHelper
{
    static readonly string[] endings =
        [".png", ".jpg", ".jpeg", ".psd", ".tga", ".tiff", ".gif", ".bmp", ".prefab", ".obj", ".PNG", ".mp3", ".wav", ".mp4", ".asset"];

    /// <summary>The name by which an asset is loaded. Authored paths hold it after "Resources/", with an ending, or are the name.</summary>
    public static string FilenameExtract(string? path) =>
        path?.Split("Resources/") is [_, var name, ..]
            ? endings.Aggregate(name, static (name, ending) => name.Replace(ending, ""))
            : path ?? "";
}
