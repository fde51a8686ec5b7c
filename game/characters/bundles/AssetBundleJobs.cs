namespace Tarnwick.Characters;

public enum EnumItemType { ItemObject, OutfitCustom, EmoOutfit, Sprite, SceneObject, None }

public readonly record struct MasterJobInitAssetBundle(string AssetBundlePath) : IMasterJobArgs<MasterJobInitAssetBundleCallback>;
public readonly record struct MasterJobInitAssetBundleCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGetAsset(string Id, EnumItemType Type) : IMasterJobArgs<MasterJobGetAssetCallback>
{
    /// <summary>Asks for the definition of an item from this catalogue.</summary>
    public MasterJobGetAsset(string id, string catalog) : this(id, catalog switch
    {
        "Item" => EnumItemType.ItemObject,
        "Outfit" => EnumItemType.OutfitCustom,
        "Emo" => EnumItemType.EmoOutfit,
        _ => EnumItemType.None,
    })
    {
    }
}
public readonly record struct MasterJobGetAssetCallback(bool Success, object? Asset) : IMasterJobCallback;

public readonly record struct MasterJobGetAssetFromVellResource(IVellResourcable VellResource, EnumItemType Type)
    : IMasterJobArgs<MasterJobGetAssetFromVellResourceCallback>;
public readonly record struct MasterJobGetAssetFromVellResourceCallback(bool Success, object? Asset) : IMasterJobCallback;
