namespace Tarnwick.Framework;

/// <summary>Keeps a label at the translation of its term, with the values that belong into it.</summary>
sealed class LocalizedText : Component
{
    readonly Dictionary<string, string> values = [];
    string term = "";

    static LanguageSource Source => Process.The<LanguageSource>();

    public static LocalizedText Of(Label label) => label.Get<LocalizedText>() ?? label.Add<LocalizedText>();

    public void Show(string text)
    {
        values.Clear();
        term = text;
        Refresh();
        Object.Active = text.Length > 0;
    }

    public void SetValue(string name, string value)
    {
        values[name] = value;
        Refresh();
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
