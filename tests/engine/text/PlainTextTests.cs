namespace Tarnwick.Tests.Engine;

public class PlainTextTests
{
    [Theory]
    [InlineData("می‌شود 👩‍🚀 مُحَمَّد\nAli", "می‌شود 👩‍🚀 مُحَمَّد\nAli")]
    [InlineData("a\u2066b\u2069\u202Ec\u202C\uFEFF", "abc")]
    [InlineData("a\0\u0007\tb\r\nc\rd\u2028e", "a b\nc\nd\ne")]
    [InlineData("مُّ\u064E\u0670\u064Eن é\u0301\u0302\u0303 1\uFE0F\u20E3", "مُّن é\u0301\u0302 1\uFE0F\u20E3")]
    [InlineData("م\u064E\u200C\u064E\u200C\u064E\u200Cن\u064E", "م\u064E\u200C\u064E\u200C\u200Cن\u064E")]
    public void CharactersThatHarmALayoutAreRemoved(string text, string expected) => Assert.Equal(expected, PlainText.Clean(text));

    [Theory]
    [InlineData("دور 12 از ٣٤", "دور ۱۲ از ۳۴")]
    [InlineData("-5 و +12، 3-5", "\u200E-۵ و \u200E+۱۲، ۳-۵")]
    [InlineData("Ali99 و P_7 رأی 3", "Ali99 و P_7 رأی ۳")]
    public void NumbersAreShownWithPersianDigitsAndTheSignBeforeThem(string text, string expected) =>
        Assert.Equal(expected, PlainText.WithPersianDigits(text));

    [Theory]
    [InlineData("بازیکن <color=yellow>\"علی\"</color>.", "بازیکن |\"علی\" FFC95C|.")]
    [InlineData("<color=#2fb7a8>a<b>b</b></color><size=150%>c</size>", "a 2FB7A8|b 2FB7A8 700|c x1.5")]
    [InlineData("1 < 2 <i>a</i> <color=pink>b</b> <color=red>c", "1 < 2 <i>a</i> <color=pink>b</b> |c F0625F")]
    public void OnlyKnownTagsAreReadAsMarkup(string text, string expected) => Assert.Equal(expected, Told(Markup.Read(text)));

    [Theory]
    [InlineData("علی")]
    [InlineData("</color><color=red>Ali")]
    [InlineData("<b>\n<size=500%>")]
    public void APlayersNameIsNeverReadAsTags(string name)
    {
        var spans = Markup.Read($"بازیکن <color=yellow>{Markup.Escape(name)}</color> رفت");
        Assert.Equal(["بازیکن ", name.Replace('\n', ' '), " رفت"], spans.Select(s => PlainText.Clean(s.Text).Replace("\u200E", "")));
    }

    static string Told(TextSpan[] spans) => string.Join("|", spans.Select(static s =>
        s.Text + (s.Colour is { } c ? $" {c.Red:X2}{c.Green:X2}{c.Blue:X2}" : "") + (s.Weight is { } w ? $" {w}" : "") + (s.Scale != 1 ? $" x{s.Scale}" : "")));
}
