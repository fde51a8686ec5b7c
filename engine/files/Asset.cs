namespace Tarnwick.Engine;

/// <summary>Data that many objects share by reference, such as an outfit, a role or a state of the scenario.</summary>
public abstract class Asset
{
    string name = "";

    /// <summary>By default the file's name.</summary>
    public string Name
    {
        get => name;
        init => name = value;
    }

    /// <summary>A copy that shares lists and references with the original.</summary>
    public T Copy<T>() where T : Asset => (T)MemberwiseClone();

    public override string ToString() => Name.Length > 0 ? Name : GetType().Name;

    internal void NameAfter(string file)
    {
        if (name.Length == 0) name = Path.GetFileNameWithoutExtension(file);
    }
}
