using System.Runtime.CompilerServices;

namespace Tarnwick.Engine;

/// <summary>An interpolated text whose values are read each time the text is, not when the script is created.</summary>
[InterpolatedStringHandler]
public sealed class ScriptText(int literals, int values) : Getter<string>
{
    readonly List<(string Title, Func<ScriptArgs, string> Read)> parts = new(literals + values);

    public void AppendLiteral(string text) => parts.Add((text, _ => text));
    public void AppendFormatted(string text) => AppendLiteral(text);
    public void AppendFormatted<T>(Getter<T> value) => parts.Add(($"{{{value}}}", args => ScriptValue.Describe(value.Get(args))));

    protected override string Read(ScriptArgs args) => string.Concat(parts.Select(part => part.Read(args)));
    public override string ToString() => string.Concat(parts.Select(static part => part.Title));
}
