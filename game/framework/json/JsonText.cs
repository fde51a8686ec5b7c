/*
 * Parses by recursive descent in one pass: Value looks at the next non-blank character and hands
 * over to the method for that kind of value, and Object and Array call Value again for their
 * contents. All methods share the position, which each leaves just behind what it has read, and
 * the nesting depth. Invalid input ends in a JsonException.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>Reads the backend's JSON, in which commas can be missing, repeated or left over.</summary>
ref struct JsonText(string text)
{
    const int DeepestNesting = 64;

    int at, depth;

    public object? Value()
    {
        switch (Next())
        {
            case '{': return Object();
            case '[': return Array();
            case '"': return Text();
            case '-' or (>= '0' and <= '9'): return Number();
        }
        if (Takes("true")) return true;
        if (Takes("false")) return false;
        return Takes("null") ? null : throw Invalid();
    }

    JsonObject Object()
    {
        var members = new JsonObject();
        Enter();
        while (!Leaves('}'))
        {
            if (Next() != '"') throw Invalid();
            var key = Text();
            if (Next() != ':') throw Invalid();
            at++;
            // A repeated key keeps its last value.
            members[key] = Value();
        }
        return members;
    }

    JsonArray Array()
    {
        var values = new JsonArray();
        Enter();
        while (!Leaves(']')) values.Add(Value());
        return values;
    }

    void Enter()
    {
        at++;
        // Deep recursion would overflow the stack, which can't be caught; the 65th open bracket
        // throws instead.
        if (++depth > DeepestNesting) throw Invalid();
    }

    /// <summary>
    /// Skipping commas here makes them optional: [1,,2 3,] gives 1, 2 and 3.
    /// </summary>
    bool Leaves(char bracket)
    {
        while (Next() == ',') at++;
        if (Next() != bracket) return false;
        at++;
        depth--;
        return true;
    }

    string Text()
    {
        var read = new StringBuilder();
        at++;
        while (true)
        {
            // Copies whole runs up to the next quote or backslash; without either, the string is
            // unclosed.
            var plain = text.AsSpan(at).IndexOfAny('"', '\\');
            if (plain < 0) throw Invalid();
            read.Append(text, at, plain);
            at += plain + 1;
            if (text[at - 1] == '"') return read.ToString();
            read.Append(Escaped());
        }
    }

    /// <summary>
    /// An unknown escape adds nothing: \q vanishes with its letter.
    /// </summary>
    string Escaped() => Take() switch
    {
        'b' => "\b",
        'f' => "\f",
        'n' => "\n",
        'r' => "\r",
        't' => "\t",
        'u' => Unicode(),
        var itself and ('"' or '\\' or '/') => itself.ToString(),
        _ => "",
    };

    string Unicode()
    {
        var unit = Unit();
        if (!char.IsSurrogate(unit)) return unit.ToString();
        if (Take() != '\\' || Take() != 'u') throw Invalid();
        var low = Unit();
        return char.IsSurrogatePair(unit, low) ? $"{unit}{low}" : throw Invalid();
    }

    char Unit()
    {
        if (at + 4 > text.Length) throw Invalid();
        at += 4;
        return ushort.TryParse(text.AsSpan(at - 4, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var unit)
            ? (char)unit
            : throw Invalid();
    }

    object Number()
    {
        var rest = text.AsSpan(at);
        var length = rest.IndexOfAnyExcept("0123456789+-.eE");
        var digits = length < 0 ? rest : rest[..length];
        at += digits.Length;
        // The notation decides the type, not the size: 5 is ulong, -5 long, 5.0 and 5e0 double.
        // Values out of range throw, and 1-2 fails as a long.
        if (digits.ContainsAny(".eE"))
            return double.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var real) && double.IsFinite(real)
                ? real
                : throw Invalid();
        if (digits.Contains('-'))
            return long.TryParse(digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var signed)
                ? signed
                : throw Invalid();
        return ulong.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var whole) ? whole : throw Invalid();
    }

    /// <summary>
    /// Moves on only after a match, so that Value can try the next word at the same place.
    /// </summary>
    bool Takes(string word)
    {
        if (!text.AsSpan(at).StartsWith(word)) return false;
        at += word.Length;
        return true;
    }

    /// <summary>The next non-blank character, without consuming it.</summary>
    char Next()
    {
        while (at < text.Length && text[at] is ' ' or '\t' or '\n' or '\r' or '\b' or '\f') at++;
        // The end gives '\0', which fits no value or bracket, so cut-off input throws instead of
        // looping.
        return at < text.Length ? text[at] : '\0';
    }

    char Take() => at < text.Length ? text[at++] : throw Invalid();

    // The message doesn't contain the text, because replies hold secrets.
    static JsonException Invalid() => new("Invalid JSON string");
}
