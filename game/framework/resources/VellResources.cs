namespace Tarnwick.Framework;

/// <summary>Loads what authored data refers to. What isn't there is null, and so is what an absent or empty reference names.</summary>
public static class VellResources
{
    public static Template? GetGameObject(VellResourcesGameObject? reference) => Get<Template>(reference);
    public static Picture? GetSprite(VellResourcesImage? reference) => Get<Picture>(reference);
    public static Clip? GetAudio(VellResourcesAudio? reference) => Get<Clip>(reference);

    static T? Get<T>(IVellResourcable? reference) where T : class =>
        AssetDatabaseHelper.FilenameExtract(reference?.Path) is { Length: > 0 } name ? GameProcess.Current.The<Resources>().Get<T>(name) : null;
}
