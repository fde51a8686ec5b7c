namespace Tarnwick.Framework;

/// <summary>Code of the present language, such as "fa".</summary>
public sealed class GetStringGetCurrentLanguageCode : Getter<string>
{
    protected override string Read(ScriptArgs args) => GameProcess.Current.The<LanguageSource>().Code;
    public override string ToString() => "Get Current Language Code";
}

/// <summary>The text that players read for a term.</summary>
public sealed class GetStringLocalizeGetByTerm(Getter<string> m_Term) : Getter<string>
{
    protected override string Read(ScriptArgs args) => m_Term.Get(args) is { Length: > 0 } term ? ExtLocalizeInCodeSetting.GetText(term) : "";
    public override string ToString() => $"Get Term: {m_Term}";
}
