namespace Tarnwick.Framework;

/// <summary>Keeps a label's text up to date: the translation of its term, with its values.</summary>
sealed class LocalizeRTLText : Component
{
    readonly Dictionary<string, string> values = [];
    string term = "";

    static LanguageSource Source => Process.The<LanguageSource>();

    public static LocalizeRTLText Of(Label label) => label.Get<LocalizeRTLText>() ?? label.Add<LocalizeRTLText>();

    public void Show(string text)
    {
        // Values set before the first term belong to it.
        if (term.Length > 0 || text.Length == 0) values.Clear();
        term = text;
        Refresh();
        Object.Active = text.Length > 0;
    }

    /// <summary>Sets a value in the term. Without a term, the value is the whole text.</summary>
    public void SetValue(string name, string value)
    {
        values[name] = value;
        Refresh();
        if (term.Length > 0) return;
        ((Label)Object).Text = value;
        Object.Active = value.Length > 0;
    }

    protected override void OnCreated() => Source.LanguageChanged.Add(Refresh);
    protected override void OnDestroyed() => Source.LanguageChanged.Remove(Refresh);

    void Refresh()
    {
        if (term.Length == 0) return;
        // Values may be names, so only the text around them is read for tags.
        var text = values.Aggregate(ExtLocalizeInCodeSetting.GetText(term),
            static (text, value) => text.Replace($"{{{value.Key}}}", Markup.Escape(value.Value)));
        ((Label)Object).Spans = Markup.Read(text);
    }
}
