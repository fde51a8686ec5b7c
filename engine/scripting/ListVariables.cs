using System.Collections;

namespace Tarnwick.Engine;

public enum ListChange { Set, Insert, Remove, Move, Refill }

/// <summary>
/// An ordered list of values. An asset is shared by everybody who refers to it; for an object's own list, see <see cref="LocalListVariables"/>.
/// </summary>
public sealed class ListVariables : Asset, IReadOnlyList<object?>
{
    readonly List<object?> items = [];

    /// <summary>Carries the kind of change and its index.</summary>
    public Signal<(ListChange Change, int Index)> Changed { get; } = new();

    public int Count => items.Count;

    public object? this[int index]
    {
        get => Living(items[index]);
        set
        {
            items[index] = ScriptValue.Held(value);
            Changed.Raise((ListChange.Set, index));
        }
    }

    public void Add(object? value) => Insert(Count, value);

    public void Insert(int index, object? value)
    {
        items.Insert(index, ScriptValue.Held(value));
        Changed.Raise((ListChange.Insert, index));
    }

    public void RemoveAt(int index)
    {
        items.RemoveAt(index);
        Changed.Raise((ListChange.Remove, index));
    }

    public void Move(int from, int to)
    {
        var item = items[from];
        items.RemoveAt(from);
        items.Insert(to, item);
        Changed.Raise((ListChange.Move, to));
    }

    /// <summary>Replaces the list's values. The new ones may come from the list itself; null values are left out.</summary>
    public void Fill(IEnumerable<object?> values)
    {
        var filled = values.Where(static value => Living(value) is not null).Select(ScriptValue.Held).ToList();
        items.Clear();
        items.AddRange(filled);
        Changed.Raise((ListChange.Refill, 0));
    }

    public void Clear() => Fill([]);

    public IEnumerator<object?> GetEnumerator() => items.Select(Living).ToList().GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static object? Living(object? item) => item is SceneObject { IsDestroyed: true } ? null : item;
}

/// <summary>An object's own list variables.</summary>
public sealed class LocalListVariables : Component
{
    public ListVariables Values { get; init; } = [];
}

public static class VariableExtensions
{
    /// <summary>The object's own name variables; null if the object is missing, destroyed or has none.</summary>
    public static NameVariables? Names(this SceneObject? thing) => thing.IfAlive()?.Get<LocalNameVariables>()?.Values;

    /// <summary>The object's own list variables; null if the object is missing, destroyed or has none.</summary>
    public static ListVariables? List(this SceneObject? thing) => thing.IfAlive()?.Get<LocalListVariables>()?.Values;
}
