namespace Tarnwick.Framework;

/// <summary>A pool of evenly spaced numbers to draw from, such as the free seats of a table.</summary>
public sealed class IntSequence(int start, int d, int numberOfElements, string name)
{
    readonly List<int> sequence = [.. Enumerable.Range(0, Math.Max(0, numberOfElements)).Select(i => start + i * d)];

    /// <summary>Draws a number. An empty pool gives -1 and false.</summary>
    public bool PickRandom(out int element, bool remove)
    {
        element = -1;
        if (sequence.Count == 0)
        {
            GameProcess.Current.Log.Warning("Sequence is Empty", name);
            return false;
        }
        var index = GameProcess.Current.Random.Next(sequence.Count);
        element = sequence[index];
        if (remove) sequence.RemoveAt(index);
        return true;
    }
}
