using SkiaSharp;
using Topten.RichTextKit;

namespace Tarnwick.Engine;

/// <summary>Selects the typefaces under content/fonts by weight.</summary>
public sealed class Fonts : FontMapper
{
    // Shared by all processes, because the layout library keeps every typeface that it has used.
    static readonly Face[] faces =
        [new(400, "Vazirmatn-Regular.ttf"), new(500, "Vazirmatn-Medium.ttf"), new(700, "Vazirmatn-Bold.ttf"), new(900, "Vazirmatn-Black.ttf")];
    static readonly Face emoji = new(400, "NotoEmoji-Regular.ttf");

    static Fonts() => FontFallback.CharacterMatcher = new Substitutes();

    public Fonts()
    {
        foreach (var face in faces.Append(emoji))
            if (face.Type is null)
                GameProcess.Current.Log.Error("Fonts", $"The font content/fonts/{face.File} is missing or can't be read: another one is used.");
    }

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
        faces.Where(static f => f.Type is not null).MinBy(f => Math.Abs(f.Weight - style.FontWeight))?.Type ?? SKTypeface.Default;

    sealed class Face(int weight, string file)
    {
        readonly Lazy<SKTypeface?> type = new(() => SKTypeface.FromFile(Content.PathOf(Path.Combine("fonts", file))));

        public int Weight => weight;
        public string File => file;
        public SKTypeface? Type => type.Value;

        public bool Has(int letter)
        {
            if (Type is null) return false;
            using var font = new SKFont(Type);
            return font.ContainsGlyph(letter);
        }
    }

    /// <summary>Typefaces for letters that ours lack. Emoji always come from the same one, other scripts from the machine's.</summary>
    sealed class Substitutes : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(string family, int weight, int width, SKFontStyleSlant slant, string[] languages, int letter) =>
            letter < ' ' || letter is >= 0x200B and <= 0x200F or >= 0x2028 and <= 0x202E or >= 0xFE00 and <= 0xFE0F ? null
            : emoji.Has(letter) ? emoji.Type
            : SKFontManager.Default.MatchCharacter(family, weight, width, slant, languages, letter);
    }
}
