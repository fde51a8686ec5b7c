namespace Tarnwick.Engine;

/// <summary>Makes its object known in the whole process under a tag. The first object with a tag keeps it as long as it lives.</summary>
public sealed class TagGameObject : Component
{
    public required string Tag { get; init; }

    /// <summary>Also give the tag up when disabled. Being enabled again doesn't bring it back.</summary>
    public bool removeOnDisable { get; init; }

    /// <summary>The living object with this tag.</summary>
    public static SceneObject? Find(string tag) => GameProcess.Current.The<Registry>().Objects.GetValueOrDefault(tag).OrNone();

    protected internal override void OnCreated()
    {
        if (Find(Tag) is null) Process.The<Registry>().Objects[Tag] = Object;
    }

    protected internal override void OnDisabled()
    {
        if (removeOnDisable) Remove();
    }

    protected internal override void OnDestroyed() => Remove();

    void Remove()
    {
        var objects = Process.The<Registry>().Objects;
        if (objects.GetValueOrDefault(Tag) == Object) objects.Remove(Tag);
    }

    sealed class Registry
    {
        public Dictionary<string, SceneObject> Objects { get; } = [];
    }
}

/// <summary>The object with a tag.</summary>
public class GetGameObjectFindWithTagComponent(Getter<string> tag) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => TagGameObject.Find(tag.Get(args));
    public override string ToString() => $"Find of {tag}";
}
