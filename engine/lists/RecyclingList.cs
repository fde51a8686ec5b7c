namespace Tarnwick.Engine;

/// <summary>
/// A list that has rows only for its visible items and reuses them, so binding must set every part of a row. When items change, what the reader sees stays in
/// place; or the list stays at its start, or on request at its end, if it was there.
/// </summary>
public class RecyclingList<T>(Func<Widget> make, Action<Widget, T> bind, string name = "") : RecyclingRows(name)
{
    readonly List<T> items = [];

    public T this[int index] => items[index];

    public int Find(Predicate<T> match) => items.FindIndex(match);

    public void AddAtEnd(T item, bool holdEnd = false) => Insert(Count, [item], holdEnd);

    public void Insert(int index, IReadOnlyCollection<T> added, bool holdEnd = false)
    {
        items.InsertRange(index, added);
        Inserted(index, added.Count, holdEnd);
    }

    public void Remove(int index, int count = 1, bool holdEnd = false)
    {
        items.RemoveRange(index, count);
        Removed(index, count, holdEnd);
    }

    public void Replace(int index, T item)
    {
        items[index] = item;
        Replaced(index);
    }

    public void SetAll(IEnumerable<T> all, bool holdEnd = false)
    {
        T[] others = [.. all];
        items.Clear();
        items.AddRange(others);
        AllReplaced(items.Count, holdEnd);
    }

    public void Clear() => Remove(0, Count);

    /// <summary>Call after items have changed by themselves: binds and measures every row again.</summary>
    public void NotifyChanged(bool holdEnd = false) => AllReplaced(Count, holdEnd);

    protected sealed override Widget Make() => make();

    protected sealed override void Bind(Widget row, int index) => bind(row, items[index]);
}

/// <summary>A list with rows of a known type.</summary>
public class RecyclingList<T, TRow>(Func<TRow> make, Action<TRow, T> bind, string name = "")
    : RecyclingList<T>(make, (row, item) => bind((TRow)row, item), name) where TRow : Widget;
