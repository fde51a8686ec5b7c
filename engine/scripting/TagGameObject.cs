namespace Tarnwick.Engine;

/// <summary>Registers its object under a tag for the whole process. The first object with a tag keeps it until it is destroyed.</summary>
public sealed class TagGameObject : Component
{
    public required string Tag { get; init; }

    /// <summary>Whether disabling also removes the tag. Enabling doesn't restore it.</summary>
    public bool removeOnDisable { get; init; }

    /// <summary>The object registered with this tag.</summary>
    public static SceneObject? Find(string tag) => GameProcess.Current.The<Registry>().Objects.GetValueOrDefault(tag).IfAlive();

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

public class GetGameObjectFindWithTagComponent(Getter<string> tag) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => TagGameObject.Find(tag.Get(args));
    public override string ToString() => $"Find of {tag}";
}
