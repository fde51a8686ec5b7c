using System.Numerics;
using Tarnwick.Framework.Stores;

namespace Tarnwick.Framework;

/// <summary>Loads assets to which data files refer. The result is null for a missing asset, and for a missing or empty reference.</summary>
public static class VellResources
{
    public static Template? GetGameObject(VellResourcesGameObject? reference) => Get<Template>(reference);
    public static Picture? GetSprite(VellResourcesImage? reference) => Get<Picture>(reference);
    public static Clip? GetAudio(VellResourcesAudio? reference) => Get<Clip>(reference);

    /// <summary>An asset of any kind.</summary>
    public static object? GetObject(VellResourcesObject? reference) => Get<object>(reference);

    /// <summary>A shop from the program's own data, by its path.</summary>
    public static Store? GetStore(VellResourcesStore reference) => GameProcess.Current.The<Resources>().Get<Store>(reference.Path);
    public static IReadOnlyList<Store> GetStores() => GameProcess.Current.The<Resources>().All<Store>();

    public static Video? GetVideo(VellResourceVideo? reference) => Get<Video>(reference);

    /// <summary>A copy of a template, from the scene's pool.</summary>
    public static SceneObject? PoolSpawnRelative(
        VellResourcesGameObject reference, Vector3 position, Quaternion? rotation = null, SceneObject? parent = null) =>
        GetGameObject(reference) is { } template ? GameProcess.Current.The<Pool>().Take(template, parent, position, rotation) : null;

    static T? Get<T>(IVellResourcable? reference) where T : class =>
        AssetDatabaseHelper.FilenameExtract(reference?.Path) is { Length: > 0 } name ? GameProcess.Current.The<Resources>().Get<T>(name) : null;
}
