namespace Tarnwick.Match.Client;

// Items in the asset bundle, with their pictures and models.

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

/// <summary>An emoji's model in the world; null if it is only a picture.</summary>
public sealed class GetGameObjectGetModelFromItem(Getter<Asset?> item) : Getter<Template?>
{
    protected override Template? Read(ScriptArgs args) =>
        (item.Get(args) as ItemObject)?.Model is { } model && MasterWorkerAssetBundle.GetAssetBundle() is { } bundle
        && bundle.LoadAsset<EmoOutfit>(Path.GetFileNameWithoutExtension(model.Path))?.emoObject is { } thing
            ? VellResources.GetObject(thing) as Template : null;

    public override string ToString() => $"Get Model From Item: {item}";
}

/// <summary>A place on an entity's figure where things can be attached.</summary>
public sealed class GetGameObjectGetPlayerMount(Getter<SceneObject?> entity, Getter<string> mount) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => entity.Get<ModelData>(args)?.GetMount(mount.Get(args));
    public override string ToString() => $"Get Mount Of Player: {entity}";
}
