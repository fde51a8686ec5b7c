namespace Tarnwick.Framework;

/// <summary>The way in which a text gets onto a label. One of our own is translated and may carry tags; a player's stands as it is.</summary>
public static class ExtLocalizeInCodeSetting
{
    static LanguageSource Source => GameProcess.Current.The<LanguageSource>();

    /// <summary>The text of a term in the present language, or the term itself where there is none.</summary>
    public static string GetText(string termKey)
    {
        if (string.IsNullOrEmpty(termKey))
        {
            GameProcess.Current.Log.Error("Localisation", "Term key is empty. Please define a valid term key.");
            return "";
        }
        if (Source.Find(termKey) is { Length: > 0 } text) return text;
        if (Source.Language != LanguageSource.Persian)
            GameProcess.Current.Log.Warning("Localisation",
                $"No translation found for term '{termKey}' in language '{Source.Language}'. Returning term key as fallback.");
        return termKey;
    }

    /// <summary>Shows a text of our own, from now on in whichever language is set. Without a text, the label goes.</summary>
    public static void SetTerm(this Label label, string term) => LocalizedText.Of(label).Show(term);

    /// <summary>Shows a text that may be a term or a player's: only what is a term is taken as one.</summary>
    public static bool SetText(this Label label, string text)
    {
        var isTerm = text.Length == 0 || Source.Knows(text);
        if (isTerm) label.SetTerm(text);
        else label.SetOriginalText(text);
        return isTerm;
    }

    /// <summary>Shows a text unchanged.</summary>
    public static void SetOriginalText(this Label label, string text)
    {
        LocalizedText.Of(label).Show("");
        label.Text = text;
        label.Active = text.Length > 0;
    }

    /// <summary>Puts a value into the place that the label's term keeps for it.</summary>
    public static void SetValueLocalizeParamManager(this Label label, string parameter, string value) =>
        LocalizedText.Of(label).SetValue(parameter, value);

    /// <summary>
    /// Shows a text of our own that may bring values along: "term =&gt; first &lt;= second &lt;=" puts them into the places
    /// {Part_1} and {Part_2} of the term. Whether it did.
    /// </summary>
    public static bool SetTermAndValueParameter(this Label label, string text)
    {
        // An arrow may also stand in a player's name.
        if (text.Split("=>", 2) is not [var term, var rest] || !Source.Knows(term))
        {
            label.SetTerm(text);
            return false;
        }
        label.SetTerm(term.Trim());
        foreach (var (place, value) in rest.Split("<=")[..^1].Index())
            label.SetValueLocalizeParamManager(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"Part_{place + 1}"), value.Trim());
        return true;
    }
}
