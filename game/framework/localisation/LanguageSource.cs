namespace Tarnwick.Framework;

/// <summary>What texts are called in each language. A text's term is the Persian text itself.</summary>
public sealed class LanguageSource
{
    public const string Persian = "Persian";

    readonly IReadOnlyDictionary<string, Dictionary<string, string>> languages;
    readonly IReadOnlyDictionary<string, FilledTerm[]> filledTerms;

    public LanguageSource() : this(DataFile.ReadFolder<Dictionary<string, string>>("texts")) { }

    /// <param name="languages">The translations by language, then by term.</param>
    public LanguageSource(IReadOnlyDictionary<string, Dictionary<string, string>> languages)
    {
        this.languages = languages.ToDictionary(
            static language => language.Key,
            static language => language.Value.ToDictionary(static text => Clean(text.Key), static text => text.Value));
        filledTerms = languages.ToDictionary(
            static language => language.Key,
            static language => language.Value.Where(static text => FilledTerm.Is(text.Key))
                .Select(static text => new FilledTerm(text.Key, text.Value)).OrderByDescending(static term => term.Length).ToArray());
    }

    public string Language
    {
        get;
        set
        {
            field = value;
            LanguageChanged.Raise();
        }
    } = Persian;

    public Signal LanguageChanged { get; } = new();

    /// <summary>Whether any language knows this text, which must be the whole term: a name is often a part of one.</summary>
    public bool Knows(string term) => Clean(term) is var clean && languages.Values.Any(texts => texts.ContainsKey(clean));

    public string? Find(string term) => languages.GetValueOrDefault(Language)?.GetValueOrDefault(Clean(term))
        ?? filledTerms.GetValueOrDefault(Language, []).Select(filled => filled.Find(term)).FirstOrDefault(static text => text is not null);

    /// <summary>Terms differ neither by line breaks nor by marks that are easily forgotten.</summary>
    static string Clean(string text) =>
        text.Replace('\n', ' ').Replace("\r", "").Replace('\u200C', ' ').Replace("،", "").Replace("؟", "").Trim();
}
