namespace Tarnwick.Framework;

/// <summary>Keeps a label at the translation of its term, with the values that belong into it.</summary>
sealed class LocalizeRTLText : Component
{
    readonly Dictionary<string, string> values = [];
    string term = "";

    static LanguageSource Source => Process.The<LanguageSource>();

    public static LocalizeRTLText Of(Label label) => label.Get<LocalizeRTLText>() ?? label.Add<LocalizeRTLText>();

    public void Show(string text)
    {
        // What was set before there was a term has waited for it.
        if (term.Length > 0 || text.Length == 0) values.Clear();
        term = text;
        Refresh();
        Object.Active = text.Length > 0;
    }

    /// <summary>Puts a value into its place in the term. Without one it is all that there is to show.</summary>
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
        // Values may be names: only what stands around them is read for tags.
        var text = values.Aggregate(ExtLocalizeInCodeSetting.GetText(term),
            static (text, value) => text.Replace($"{{{value.Key}}}", Markup.Escape(value.Value)));
        ((Label)Object).Spans = Markup.Read(text);
    }
}
