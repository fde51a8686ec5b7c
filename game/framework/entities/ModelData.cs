namespace Tarnwick.Framework;

/// <summary>A named place on a model.</summary>
public sealed record Mount(string tag, SceneObject mount);

/// <summary>Lists the places on a character's model where objects can be attached.</summary>
public sealed class ModelData : Component
{
    public int modelType { get; init; }
    public IReadOnlyList<Mount> mounts { get; init; } = [];

    public SceneObject? GetMount(string mountTag) => mounts.FirstOrDefault(mount => mount.tag == mountTag)?.mount;
}
