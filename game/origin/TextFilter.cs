namespace Tarnwick.Origin;

public abstract class BaseFilter
{
    public abstract FilterType Type { get; }
    public abstract void Init(IBaseFilterArgs args);
    public abstract IBaseFilterCallback Filter(IBaseFilterArgs args);
}

public sealed record TextFilterInitArgs(string[] Words) : IBaseFilterArgs;

/// <summary>Finds forbidden words, and phrases, however their words are joined. Until word lists are loaded, all texts are accepted.</summary>
public sealed class TextFilter : BaseFilter
{
    /// <summary>Characters between words.</summary>
    public static ReadOnlySpan<char> Separators => [' ', '_', '-', '\u200C', '.', ',', '/', '\\', '+', '=', '`'];

    readonly HashSet<string> badWords = new(StringComparer.Ordinal);
    int longest = -1;

    public override FilterType Type => FilterType.Text;

    public override void Init(IBaseFilterArgs args)
    {
        badWords.Clear();
        longest = -1;
        foreach (var word in ((TextFilterInitArgs)args).Words)
        {
            badWords.Add(Lower(word));
            longest = Math.Max(longest, word.Length);
        }
    }

    public override IBaseFilterCallback Filter(IBaseFilterArgs args)
    {
        var statement = ((TextFilterArgs)args).Statement;
        var pieces = statement.Split(Separators);
        var masked = new List<int>();
        for (var first = 0; first < pieces.Length; first++)
        {
            var phrase = pieces[first];
            for (var last = first; phrase.Length <= longest; phrase += $" {pieces[last]}")
            {
                if (!WordIsLegal(phrase)) masked.AddRange(Enumerable.Range(first, last - first + 1).Except(masked));
                if (++last == pieces.Length) break;
            }
        }
        return new TextFilterCallback(masked.Count > 0, masked.Select(index => pieces[index]).Aggregate(statement, FilterWord));
    }

    public bool WordIsLegal(string word) => !badWords.Contains(Lower(word));

    static string FilterWord(string statement, string word) =>
        word.Length == 0 ? statement : statement.Replace(word, new string('*', word.Length), StringComparison.Ordinal);

    /// <summary>Character by character, so that the result is the same on every phone.</summary>
    static string Lower(string text) => string.Concat(text.Select(char.ToLowerInvariant));
}
