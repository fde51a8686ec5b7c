namespace Tarnwick.Framework;

/// <summary>
/// A term with places such as {Part_1}, for texts that already contain the values: "Player Ali speaks." matches "Player {Part_1} speaks." The values are then
/// inserted into the translation.
/// </summary>
sealed class FilledTerm
{
    readonly string[] places, around;
    readonly string text;

    public FilledTerm(string term, string text)
    {
        // Every second piece is a name in braces.
        var pieces = term.Split('{', '}');
        (places, around, this.text) = ([.. pieces.Where(static (_, i) => i % 2 == 1)], [.. pieces.Where(static (_, i) => i % 2 == 0)], text);
    }

    public static bool Is(string term) => term.Contains('{');

    /// <summary>Number of letters outside of the braces. If several terms match a text, the one with the most is used.</summary>
    public int Length => around.Sum(static piece => piece.Length);

    /// <summary>The values in a text; null if it doesn't match this term.</summary>
    public string[]? ValuesIn(string filled)
    {
        if (!filled.StartsWith(around[0], StringComparison.Ordinal)) return null;
        var (values, at) = (new string[places.Length], around[0].Length);
        for (var i = 0; i < places.Length; i++)
        {
            var next = around[i + 1];
            var end = i < places.Length - 1 ? filled.IndexOf(next, at, StringComparison.Ordinal) : filled.Length - next.Length;
            if (end < at || !filled.AsSpan(end).StartsWith(next)) return null;
            values[i] = filled[at..end];
            at = end + next.Length;
        }
        return values;
    }

    public string TermWith(string[] values) => around[0] + string.Concat(values.Zip(around.Skip(1), static (value, next) => value + next));

    public string TextWith(string[] values) =>
        places.Zip(values).Aggregate(text, static (said, value) => said.Replace($"{{{value.First}}}", value.Second));
}
