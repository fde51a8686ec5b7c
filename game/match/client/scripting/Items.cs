namespace Tarnwick.Match.Client;

// What lies in the asset bundle: the definitions of items, with their pictures and models.

public sealed class GetScriptableObjectGetItemById(Getter<string> id, EnumItemType type) : Getter<Asset?>
{
    protected override Asset? Read(ScriptArgs args) => MasterWorkerAssetBundle.GetAssetBundle() is not null && id.Get(args) is { Length: > 0 } known
        && MasterWorkerAssetBundle.FindAssetById(known, type, out var asset) ? asset as Asset : null;
    public override string ToString() => $"Get Item: {id}";
}

public sealed class GetStringGetItemId(Getter<Asset?> item) : Getter<string>
{
    protected override string Read(ScriptArgs args) => (item.Get(args) as ItemObject)?.ItemId ?? "";
    public override string ToString() => item.ToString();
}

public sealed class GetSpriteGetItemIcon(Getter<Asset?> item) : Getter<Picture?>
{
    protected override Picture? Read(ScriptArgs args) => VellResources.GetSprite((item.Get(args) as ItemObject)?.Icon);
    public override string ToString() => $"Item Icon: {item}";
}

/// <summary>What an emoji looks like in the world, if it is more than a picture.</summary>
public sealed class GetGameObjectGetModelFromItem(Getter<Asset?> item) : Getter<Template?>
{
    protected override Template? Read(ScriptArgs args) =>
        (item.Get(args) as ItemObject)?.Model is { } model && MasterWorkerAssetBundle.GetAssetBundle() is { } bundle
        && bundle.LoadAsset<EmoOutfit>(Path.GetFileNameWithoutExtension(model.Path))?.emoObject is { } thing
            ? VellResources.GetObject(thing) as Template : null;

    public override string ToString() => $"Get Model From Item: {item}";
}

/// <summary>The place of an entity's figure at which something can be put.</summary>
public sealed class GetGameObjectGetPlayerMount(Getter<SceneObject?> entity, Getter<string> mount) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => entity.Get<ModelData>(args)?.GetMount(mount.Get(args));
    public override string ToString() => $"Get Mount Of Player: {entity}";
}
