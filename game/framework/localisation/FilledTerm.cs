namespace Tarnwick.Framework;

/// <summary>
/// A term with places such as {Part_1}, for texts into which a value was put before they came here: "Player Ali speaks." is found by
/// "Player {Part_1} speaks." The text of the term takes the values over.
/// </summary>
sealed class FilledTerm
{
    readonly string[] places, around;
    readonly string text;

    public FilledTerm(string term, string text)
    {
        // Every other piece stood in braces.
        var pieces = term.Split('{', '}');
        (places, around, this.text) = ([.. pieces.Where(static (_, i) => i % 2 == 1)], [.. pieces.Where(static (_, i) => i % 2 == 0)], text);
    }

    public static bool Is(string term) => term.Contains('{');

    /// <summary>The letters outside of the braces. Of several terms that fit a text, the one with most is meant.</summary>
    public int Length => around.Sum(static piece => piece.Length);

    /// <summary>The values in a text, if it is this term.</summary>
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
