using SkiaSharp;
using Topten.RichTextKit;

namespace Tarnwick.Engine;

/// <summary>The typefaces under content/fonts, chosen by weight.</summary>
public sealed class Fonts : FontMapper
{
    static readonly (int Weight, string File)[] files =
        [(400, "Vazirmatn-Regular.ttf"), (500, "Vazirmatn-Medium.ttf"), (700, "Vazirmatn-Bold.ttf"), (900, "Vazirmatn-Black.ttf")];

    readonly Dictionary<string, SKTypeface> known = [];

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
        Get(files.MinBy(f => Math.Abs(f.Weight - style.FontWeight)).File);

    SKTypeface Get(string file)
    {
        if (known.TryGetValue(file, out var face)) return face;
        face = SKTypeface.FromFile(Content.PathOf(Path.Combine("fonts", file)));
        if (face is null) GameProcess.Current.Log.Error("Fonts", $"The font content/fonts/{file} is missing or can't be read.");
        return known[file] = face ?? SKTypeface.Default;
    }
}
