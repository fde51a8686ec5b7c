namespace Tarnwick.Characters;

/// <summary>Opens the process's asset bundle, and serves its contents in every scene.</summary>
public sealed class MasterWorkerAssetBundle : MasterWorkerAsync
{
    /// <summary>The bundle that comes with the program, used until another one is opened.</summary>
    public string? builtIn { get; init; }

    static Opened Current => Process.The<Opened>();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, static (MasterJobInitAssetBundle job) =>
            new MasterJobInitAssetBundleCallback(Open(job.AssetBundlePath)));
        MasterJobManager.SubscriptJob(this, static (MasterJobGetAsset job) =>
            new MasterJobGetAssetCallback(FindAssetById(job.Id, job.Type, out var asset), asset));
        MasterJobManager.SubscriptJob(this, static (MasterJobGetAssetFromVellResource job) =>
        {
            // Pictures and templates are named by their full path.
            var name = job.Type is EnumItemType.Sprite or EnumItemType.SceneObject
                ? AssetDatabaseHelper.FilenameExtract(job.VellResource.Path)
                : NameOf(job.VellResource);
            var asset = IsReady() ? Load(name, job.Type) : null;
            return new MasterJobGetAssetFromVellResourceCallback(asset is not null, asset);
        });
        MasterJobManager.SubscriptJob(this, static (MasterJobUnloadAllAssetBundles _) => UnloadAllAssetBundle());
        Current.BuiltIn = builtIn;
        return Task.CompletedTask;
    }

    public static AssetBundle? GetAssetBundle() => Current.Bundle;

    public static void UnloadAllAssetBundle()
    {
        (Current.Bundle, Current.BuiltIn) = (null, null);
        Process.The<Pictures>().Downloaded = new Dictionary<string, byte[]>();
    }

    // For whoever writes content: each tells the log what lies under a name.

    public static void GetItemObject(string assetName) => Describe<ItemObject>(assetName);
    public static void GetOutfitEmoji(string assetName) => Describe<EmoOutfit>(assetName);

    public static void GetOutfitCustom(string assetName)
    {
        foreach (var slot in Describe<OutfitCustom>(assetName)?.slots ?? [])
        {
            Process.Log.Info("AssetBundle", $"slotDetail => type: {slot.type} | elements: {slot.elements?.Length ?? 0}");
            foreach (var element in slot.elements?.OfType<VellResourcesImage>() ?? []) Process.Log.Info("AssetBundle", element.Path);
        }
    }

    static T? Describe<T>(string assetName) where T : Asset
    {
        var asset = Current.Bundle?.LoadAsset<T>(assetName);
        if (asset is null) Process.Log.Error("Asset is Null", assetName);
        else Process.Log.Info("AssetBundle", $"assetName: {asset.Name}");
        return asset;
    }

    public static bool FindAssetById(string id, EnumItemType type, out object? asset)
    {
        asset = IsReady() ? Load(GetAssetNameByIdAndType(id, type), type) : null;
        return asset is not null;
    }

    public static string GetAssetNameByIdAndType(string id, EnumItemType type) => type switch
    {
        EnumItemType.ItemObject => AssetBundle.Item(id),
        EnumItemType.OutfitCustom => AssetBundle.Outfit(id),
        EnumItemType.EmoOutfit => AssetBundle.Emoji(id),
        _ => id,
    };

    /// <summary>Opens a bundle; once one is open, it stays.</summary>
    static bool Open(string path)
    {
        if (Current.IsOpen) return true;
        try
        {
            Current.Bundle = Directory.Exists(path) ? new(path) : AssetBundle.Open(path);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Process.Log.Error("Failed To Load AssetBundle!", $"{path}: {e.Message}");
            VellApi.SendErrorToServer("FailedToLoadAssetBundle", Process.Scenes.Active?.Name ?? "", path).Detach(path);
            MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                "Download", "AssetBundle_Error_FailedToLoadAssetBundle", PopupGroupName.Message, BackgroundButton: true, [])).Detach(path);
            return false;
        }
    }

    static bool IsReady()
    {
        if (Current.Bundle is null) Process.Log.Error("AssetBundle", "Didnt Init Yet");
        return Current.Bundle is not null;
    }

    static object? Load(string name, EnumItemType type)
    {
        if (type is EnumItemType.None || Current.Bundle is not { } bundle) return null;
        if (name.Length == 0)
        {
            Process.Log.Error("AssetBundle", "Asset is null or empty");
            return null;
        }
        return type switch
        {
            EnumItemType.ItemObject => bundle.LoadAsset<ItemObject>(name),
            EnumItemType.OutfitCustom => bundle.LoadAsset<OutfitCustom>(name),
            EnumItemType.EmoOutfit => bundle.LoadAsset<EmoOutfit>(name),
            EnumItemType.Sprite => bundle.LoadAsset<Picture>(name),
            _ => bundle.LoadAsset<Template>(name),
        };
    }

    /// <summary>An asset's name from its path: the last part without extension.</summary>
    static string NameOf(IVellResourcable resource) => Path.GetFileNameWithoutExtension(resource.Path);

    sealed class Opened
    {
        AssetBundle? open;

        public string? BuiltIn { get; set; }
        public bool IsOpen => open is not null;

        public AssetBundle? Bundle
        {
            get => open ??= BuiltIn is null ? null : new(BuiltIn);
            set => open = value;
        }
    }
}
