using System.Collections;

namespace Tarnwick.Engine;

public sealed record NameVariable(string Name, object? Value);

/// <summary>
/// Named values, in the order in which they were added. An asset is shared by everybody who refers to it, and can contain further sets; for an object's own
/// values, see <see cref="LocalNameVariables"/>.
/// </summary>
public sealed class NameVariables : Asset, IReadOnlyList<NameVariable>
{
    readonly List<NameVariable> entries = [];

    /// <summary>Raised with the name when a value was set, even to what it was before.</summary>
    public Signal<string> Changed { get; } = new();

    public int Count => entries.Count;

    public NameVariable this[int index] => Living(entries[index]);

    /// <summary>The value with this name; null without one.</summary>
    public object? this[string name]
    {
        get => entries.Find(entry => entry.Name == name) is { } known ? Living(known).Value : null;
        set
        {
            var entry = new NameVariable(name, ScriptValue.Held(value));
            var at = entries.FindIndex(known => known.Name == name);
            if (at < 0) entries.Add(entry);
            else entries[at] = entry;
            Changed.Raise(name);
        }
    }

    /// <summary>
    /// The value as a type. Numbers are converted; anything that doesn't fit gives the type's empty value. Objects may be missing, so ask for a
    /// <c>SceneObject?</c>.
    /// </summary>
    public T Get<T>(string name) => ScriptValue.As<T>(this[name]);
    public void Set(string name, object? value) => this[name] = value;
    public bool Exists(string name) => entries.Exists(entry => entry.Name == name);

    public IEnumerator<NameVariable> GetEnumerator() => entries.Select(Living).ToList().GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static NameVariable Living(NameVariable entry) => entry.Value is SceneObject { IsDestroyed: true } ? entry with { Value = null } : entry;
}

/// <summary>An object's own name variables.</summary>
public sealed class LocalNameVariables : Component
{
    public NameVariables Values { get; init; } = [];
}
