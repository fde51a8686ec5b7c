namespace Tarnwick.Framework;

/// <summary>A pool of evenly spaced numbers to draw from, such as a table's free seats.</summary>
public sealed class IntSequence
{
    readonly List<int> sequence = [];
    readonly string name;

    public IntSequence(int start, int d, int numberOfElements, string name)
    {
        this.name = name;
        InitSequence(start, d, numberOfElements);
    }

    /// <summary>Adds numbers to those that are left.</summary>
    public void InitSequence(int start, int d, int numberOfElements) =>
        sequence.AddRange(Enumerable.Range(0, Math.Max(0, numberOfElements)).Select(i => start + i * d));

    public bool IsEmpty()
    {
        if (sequence.Count > 0) return false;
        GameProcess.Current.Log.Warning("Sequence is Empty", name);
        return true;
    }

    /// <summary>Draws a random number. An empty pool gives -1 and false.</summary>
    public bool PickRandom(out int element, bool remove) =>
        Pick(sequence.Count > 0 ? GameProcess.Current.Random.Next(sequence.Count) : 0, out element, remove);

    public bool PopFromHead(out int element, bool remove) => Pick(0, out element, remove);
    public bool PopFromTail(out int element, bool remove) => Pick(sequence.Count - 1, out element, remove);

    /// <summary>The number at an index; -1 without one.</summary>
    public int PickElement(int index, bool remove)
    {
        if (sequence.Count > 0 && (index < 0 || index >= sequence.Count))
        {
            GameProcess.Current.Log.Warning("Index is Out Of Range", $"index: {index},\t length: {sequence.Count}");
            return -1;
        }
        Pick(index, out var element, remove);
        return element;
    }

    bool Pick(int index, out int element, bool remove)
    {
        element = -1;
        if (IsEmpty()) return false;
        element = sequence[index];
        if (remove) sequence.RemoveAt(index);
        return true;
    }
}
