namespace Tarnwick.Match.Client;

/// <summary>Changes the text of a label.</summary>
public abstract class LabelInstruction : Instruction
{
    public required Getter<SceneObject?> m_Localize { get; init; }

    protected sealed override void Run(ScriptArgs args)
    {
        if (m_Localize.Get<Label>(args) is { } label) Run(label, args);
    }

    protected abstract void Run(Label label, ScriptArgs args);
}

/// <summary>Shows a term, or a player's text as it is.</summary>
public sealed class InstructionStringLocalizeSetTerm : LabelInstruction
{
    public required Getter<string> m_Text { get; init; }

    protected override void Run(Label label, ScriptArgs args)
    {
        if (m_Text.Get(args) is { Length: > 0 } text) label.SetText(text);
    }
}

/// <summary>Sets a value in the label's term.</summary>
public sealed class InstructionSetValueLocalizeParamManager : LabelInstruction
{
    public required Getter<string> m_Key { get; init; }
    public required Getter<string> m_Value { get; init; }

    protected override void Run(Label label, ScriptArgs args)
    {
        if (m_Key.Get(args) is { Length: > 0 } key && m_Value.Get(args) is { Length: > 0 } value) label.SetValueLocalizeParamManager(key, value);
    }
}

/// <summary>Shows a term. With "term =&gt; value" the value replaces {STRING_DYNAMIC} in it.</summary>
public sealed class InstructionSetTermAndValueParameterWithUniqueTypeString : LabelInstruction
{
    public required Getter<string> m_Text { get; init; }

    protected override void Run(Label label, ScriptArgs args)
    {
        var text = m_Text.Get(args) ?? "";
        if (text.Split("=>") is [var term, var value])
        {
            label.SetTerm(term.Trim());
            label.SetValueLocalizeParamManager("STRING_DYNAMIC", value.Trim());
        }
        else label.SetTerm(text);
    }
}

/// <summary>Switches to the next or previous language.</summary>
public sealed class InstructionChangeLanguageLocalize(Getter<bool> next) : Instruction
{
    protected override void Run(ScriptArgs args)
    {
        var source = GameProcess.Current.The<LanguageSource>();
        var all = source.Languages;
        if (Array.IndexOf(all, source.Language) is >= 0 and var at) source.Language = all[(at + (next.Get(args) ? 1 : all.Length - 1)) % all.Length];
        else GameProcess.Current.Log.Error("Localisation", $"Current language '{source.Language}' not found in the language source.");
    }
}

/// <summary>Index of the present language; 0 also if it isn't in the list.</summary>
public sealed class GetPropertyGetNumberLanguageIndex : Getter<double>
{
    protected override double Read(ScriptArgs args)
    {
        var source = GameProcess.Current.The<LanguageSource>();
        return Math.Max(0, Array.IndexOf(source.Languages, source.Language));
    }
}

public sealed class GetPropertyGetStringLanguageName : Getter<string>
{
    protected override string Read(ScriptArgs args) => GameProcess.Current.The<LanguageSource>().Language;
}

/// <summary>A coloured text.</summary>
public sealed class GetStringAddColorToString(Getter<string> text, Getter<string>? colour = null) : Getter<string>
{
    readonly Getter<string> colour = colour ?? "yellow";
    protected override string Read(ScriptArgs args) => $"<color={colour.Get(args)}> {text.Get(args)} </color>";
}
