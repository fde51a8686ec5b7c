using System.Globalization;

namespace Tarnwick.Framework;

/// <summary>Sets the text of a label. The game's own texts are translated and can contain tags; players' texts are shown unchanged.</summary>
public static class ExtLocalizeInCodeSetting
{
    static LanguageSource Source => GameProcess.Current.The<LanguageSource>();

    /// <summary>The text for a term in the present language; without one, the term itself.</summary>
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

    /// <summary>Shows one of the game's own texts, also after a change of language. An empty text hides the label.</summary>
    public static void SetTerm(this Label label, string term) => LocalizeRTLText.Of(label).Show(term);

    /// <summary>Shows a text that may be a term or written by a player. Only known terms are translated.</summary>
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
        LocalizeRTLText.Of(label).Show("");
        label.Text = text;
        label.Active = text.Length > 0;
    }

    /// <summary>Sets a value in the label's term. A label without a term shows the value itself.</summary>
    public static void SetValueLocalizeParamManager(this Label label, string parameter, string value) =>
        LocalizeRTLText.Of(label).SetValue(parameter, value);

    /// <summary>
    /// Shows one of the game's own texts, which can contain values: "term =&gt; first &lt;= second &lt;=" inserts them as {Part_1} and {Part_2}, or appends
    /// them to an unknown term. Returns whether the text had values. If the first value is 0, the term "term 0" is used if it exists.
    /// </summary>
    public static bool SetTermAndValueParameter(this Label label, string text)
    {
        var parts = text.Split("=>", 2);
        var values = parts is [_, var told] ? told.Split("<=", StringSplitOptions.TrimEntries) : [];
        var isKnown = values.Length > 0 && Source.Knows(parts[0]);
        // An arrow can also be part of a player's name, but a text with values always ends with one.
        if (!isKnown && values is not [_, .., ""])
        {
            label.SetTerm(text);
            return false;
        }
        string[] places = [.. Enumerable.Range(1, values.Length - 1).Select(static number => string.Create(CultureInfo.InvariantCulture, $"Part_{number}"))];
        var ofNone = $"{parts[0].Trim()} 0";
        label.SetTerm(isKnown ? values[0] == "0" && Source.Knows(ofNone) ? ofNone : parts[0].Trim()
            : $"{parts[0].Trim()} {string.Join(' ', places.Select(static place => $"{{{place}}}"))}");
        foreach (var (place, value) in places.Zip(values)) label.SetValueLocalizeParamManager(place, value);
        return true;
    }
}
