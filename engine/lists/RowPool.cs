namespace Tarnwick.Engine;

/// <summary>The row widgets of a list, reused for different items.</summary>
sealed class RowPool(Func<Widget> make, Action<Widget, int> bind)
{
    sealed class Slot(Widget widget)
    {
        public readonly Widget Widget = widget;
        public int Index = -1;
        public bool Bound;
        public int Round;
    }

    readonly List<Slot> slots = [];
    int round;

    public void Inserted(int index, int count)
    {
        foreach (var slot in slots)
            if (slot.Index >= index) slot.Index += count;
    }

    public void Removed(int index, int count)
    {
        foreach (var slot in slots)
            if (slot.Index >= index + count) slot.Index -= count;
            else if (slot.Index >= index) slot.Index = -1;
    }

    public void Changed(int index, int count = 1)
    {
        foreach (var slot in slots)
            if (slot.Index >= index && slot.Index < index + count) slot.Bound = false;
    }

    /// <summary>Starts a layout. Rows requested during it aren't given to other items.</summary>
    public void Begin() => round++;

    /// <summary>Ends a layout, and hides the rows for all items outside of this range.</summary>
    public void End(int from, int to)
    {
        foreach (var slot in slots)
            if (slot.Index < from || slot.Index >= to) slot.Widget.Active = false;
    }

    public bool Shows(int index) => Find(index) is { Widget.Active: true };

    /// <summary>The row for an item: the one that already shows it, or the one furthest away, or a new one.</summary>
    public Widget Get(int index)
    {
        var slot = Find(index) ?? Free(index);
        slot.Round = round;
        slot.Widget.Active = true;
        if (slot.Bound) return slot.Widget;
        slot.Bound = true;
        try { bind(slot.Widget, index); }
        // An item that can't be shown must not affect the others.
        catch (Exception e) { GameProcess.Current.Log.Error($"{slot.Widget.Parent}, item {index}", e); }
        return slot.Widget;
    }

    Slot? Find(int index)
    {
        foreach (var slot in slots)
            if (slot.Index == index) return slot;
        return null;
    }

    Slot Free(int index)
    {
        Slot? free = null;
        foreach (var slot in slots)
            if (slot.Round != round && (free is null || Distance(slot) > Distance(free))) free = slot;
        if (free is null) slots.Add(free = new Slot(make()));
        (free.Index, free.Bound) = (index, false);
        return free;

        int Distance(Slot slot) => slot.Index < 0 ? int.MaxValue : Math.Abs(slot.Index - index);
    }
}
