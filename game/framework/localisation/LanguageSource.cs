namespace Tarnwick.Framework;

/// <summary>Texts by language. The term for a text is its Persian original.</summary>
public sealed class LanguageSource
{
    public const string Persian = "Persian";

    /// <summary>Stands for the reader's name in a term. Nobody can have this name, because names contain no tags.</summary>
    const string You = "<you>";

    readonly IReadOnlyDictionary<string, Dictionary<string, string>> languages;
    readonly IReadOnlyDictionary<string, FilledTerm[]> filledTerms;

    public LanguageSource() : this(DataFile.ReadFolder<Dictionary<string, string>>("texts")) { }

    /// <param name="languages">Translations by language and term.</param>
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

    public string[] Languages => [.. languages.Keys];

    public string Language
    {
        get;
        set
        {
            field = value;
            LanguageChanged.Raise();
        }
    } = Persian;

    /// <summary>Language code for other programs.</summary>
    public string Code => Language == Persian ? "fa" : Language;

    public Signal LanguageChanged { get; } = new();

    /// <summary>Name of the player who reads. Terms can have a different text for him.</summary>
    public string Reader { get; set; } = "";

    /// <summary>Whether this is a known term. The whole text must match, because names can be parts of terms.</summary>
    public bool Knows(string term) => Clean(term) is var clean && languages.Values.Any(texts => texts.ContainsKey(clean));

    public string? Find(string term)
    {
        if (Whole(term) is { } text) return text;
        foreach (var filled in filledTerms.GetValueOrDefault(Language, []))
            if (filled.ValuesIn(term) is { } values)
                return Whole(filled.TermWith([.. values.Select(value => value == Reader ? You : value)])) ?? filled.TextWith(values);
        return null;
    }

    string? Whole(string term) => languages.GetValueOrDefault(Language)?.GetValueOrDefault(Clean(term));

    /// <summary>Ignores line breaks, and marks that are easily forgotten.</summary>
    static string Clean(string text) =>
        text.Replace('\n', ' ').Replace("\r", "").Replace('\u200C', ' ').Replace("،", "").Replace("؟", "").Trim();
}
