namespace Tarnwick.Engine;

/// <summary>Authored data that many objects share and refer to by identity: an outfit, a role, a state of the scenario.</summary>
public abstract class Asset
{
    string name = "";

    /// <summary>An asset from a file is called like the file, unless it says otherwise.</summary>
    public string Name
    {
        get => name;
        init => name = value;
    }

    /// <summary>A copy of its own, whose lists and references are shared with this one.</summary>
    public T Copy<T>() where T : Asset => (T)MemberwiseClone();

    public override string ToString() => Name.Length > 0 ? Name : GetType().Name;

    internal void NameAfter(string file)
    {
        if (name.Length == 0) name = Path.GetFileNameWithoutExtension(file);
    }
}
