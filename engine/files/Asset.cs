namespace Tarnwick.Engine;

/// <summary>Authored data that many objects share and refer to by identity: an outfit, a role, a state of the scenario.</summary>
public abstract class Asset
{
    public string Name { get; init; } = "";

    /// <summary>A copy of its own, whose lists and references are shared with this one.</summary>
    public T Copy<T>() where T : Asset => (T)MemberwiseClone();

    public override string ToString() => Name.Length > 0 ? Name : GetType().Name;
}
