using System.Globalization;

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
    public static void SetTerm(this Label label, string term) => LocalizeRTLText.Of(label).Show(term);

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
        LocalizeRTLText.Of(label).Show("");
        label.Text = text;
        label.Active = text.Length > 0;
    }

    /// <summary>Puts a value into the place that the label's term keeps for it; a label without a term shows the value itself.</summary>
    public static void SetValueLocalizeParamManager(this Label label, string parameter, string value) =>
        LocalizeRTLText.Of(label).SetValue(parameter, value);

    /// <summary>
    /// Shows a text of our own that may bring values along: "term =&gt; first &lt;= second &lt;=" puts them into the places
    /// {Part_1} and {Part_2} of the term, or behind one that nobody knows. Whether it did. A term may have another text for a first value
    /// of 0: "term 0".
    /// </summary>
    public static bool SetTermAndValueParameter(this Label label, string text)
    {
        var parts = text.Split("=>", 2);
        var values = parts is [_, var told] ? told.Split("<=", StringSplitOptions.TrimEntries) : [];
        var isKnown = values.Length > 0 && Source.Knows(parts[0]);
        // An arrow may also stand in a player's name, but whatever brings values along ends with the last of them.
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
