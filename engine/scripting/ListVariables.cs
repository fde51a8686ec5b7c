using System.Collections;

namespace Tarnwick.Engine;

public enum ListChange { Set, Insert, Remove, Move, Refill }

/// <summary>
/// An ordered list of values. As an asset of its own it is shared by all who refer to it;
/// each object's own one is on its <see cref="LocalListVariables"/>.
/// </summary>
public sealed class ListVariables : Asset, IReadOnlyList<object?>
{
    readonly List<object?> items = [];

    /// <summary>What was done, and at which index.</summary>
    public Signal<(ListChange Change, int Index)> Changed { get; } = new();

    /// <summary>The type of its values, told by the first; none while it holds nothing.</summary>
    public Type? ElementType => items.Find(static item => item is not null)?.GetType();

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

    /// <summary>Takes these values in place of its own, which may be among them. Empty ones are left out.</summary>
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
    /// <summary>The object's own name variables; none when it is missing, destroyed or has none.</summary>
    public static NameVariables? Names(this SceneObject? thing) => thing.OrNone()?.Get<LocalNameVariables>()?.Values;

    /// <summary>The object's own list variables; none when it is missing, destroyed or has none.</summary>
    public static ListVariables? List(this SceneObject? thing) => thing.OrNone()?.Get<LocalListVariables>()?.Values;
}
