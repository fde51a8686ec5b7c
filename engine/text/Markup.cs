using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarnwick.Engine;

/// <summary>
/// Reads tags in the game's own texts: &lt;color=green&gt;…&lt;/color&gt;, &lt;color=#RRGGBB&gt;, &lt;b&gt; and &lt;size=120%&gt;. Insert players' texts
/// through <see cref="Escape"/>.
/// </summary>
public static partial class Markup
{
    static readonly Dictionary<string, Colour> colours = new()
    {
        ["white"] = Colour.White,
        ["red"] = Colour.Of(0xF0625F),
        ["green"] = Colour.Of(0x5FD69A),
        ["blue"] = Colour.Of(0x6FA8FF),
        ["yellow"] = Colour.Of(0xFFC95C),
    };

    /// <summary>The parts of a text with their looks. Unknown tags are shown as text.</summary>
    public static TextSpan[] Read(string text)
    {
        var spans = new List<TextSpan>();
        var open = new Stack<(string Tag, TextSpan Outside)>();
        var look = new TextSpan("");
        var read = 0;
        foreach (var tag in Tags().Matches(text).AsEnumerable())
        {
            var name = tag.Groups["name"].Value;
            var outside = look;
            if (!tag.Groups["end"].Success)
            {
                if (Within(look, name, tag.Groups["value"].Value) is not { } inside) continue;
                open.Push((name, look));
                look = inside;
            }
            else if (open.TryPeek(out var last) && last.Tag == name) look = open.Pop().Outside;
            else continue;
            Take(outside, tag.Index);
            read = tag.Index + tag.Length;
        }
        Take(look, text.Length);
        return [.. spans];

        void Take(TextSpan look, int end)
        {
            if (end > read) spans.Add(look with { Text = text[read..end] });
        }
    }

    /// <summary>Makes a player's text safe for use in a text with tags: on one line, without tags, and with its punctuation on the right side.</summary>
    public static string Escape(string text)
    {
        text = PlainText.Clean(text).Replace('\n', ' ').Replace("<", "<" + PlainText.Joiner);
        if (!PlainText.StartsLeftToRight(text)) return text;
        if (!char.IsLetterOrDigit(text[0])) text = PlainText.LeftToRightMark + text;
        return char.IsLetterOrDigit(text[^1]) ? text : text + PlainText.LeftToRightMark;
    }

    static TextSpan? Within(TextSpan look, string tag, string value) => tag switch
    {
        "b" when value is "" => look with { Weight = 700 },
        "color" when ColourOf(value) is { } colour => look with { Colour = colour },
        "size" when value is [.. var number, '%'] && float.TryParse(number, CultureInfo.InvariantCulture, out var percent) && percent is > 0 and <= 500 =>
            look with { Scale = percent / 100 },
        _ => null,
    };

    static Colour? ColourOf(string value) =>
        colours.TryGetValue(value, out var known) ? known
        : value is ['#', .. { Length: 6 } digits]
            && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgb) ? Colour.Of(rgb)
        : null;

    [GeneratedRegex("<(?<end>/)?(?<name>color|size|b)(=(?<value>[^<>]*))?>")]
    private static partial Regex Tags();
}
