namespace Tarnwick.Tests.Framework;

public class LocalisationTests
{
    /// <summary>A term is known by its words, not by its marks; a name that is only a part of one is no term.</summary>
    [Theory]
    [InlineData("سلام، دنیا؟", "Hello", true)]
    [InlineData("سلام\nدنیا", "Hello", true)]
    [InlineData("سلام", "سلام", false)]
    [InlineData("<b>علی</b>", "<b>علی</b>", false)]
    public void OnlyWholeTermsAreTranslated(string text, string shown, bool isTerm) => InEnglish(label =>
    {
        Assert.Equal(isTerm, label.SetText(text));
        Assert.Equal(shown, label.Text);
    });

    [Theory]
    [InlineData("نوبت => علی <b> <= 12 <=", "12: علی <b>", true)]
    [InlineData("علی => رضا", "علی => رضا", false)]
    public void ATermTakesItsValuesAlong(string text, string shown, bool hasValues) => InEnglish(label =>
    {
        Assert.Equal(hasValues, label.SetTermAndValueParameter(text));
        Assert.Equal(shown, label.Text.Replace("\u2060", ""));
    });

    static void InEnglish(Action<Label> test)
    {
        var process = new GameProcess("phone");
        process.Use(new LanguageSource(new Dictionary<string, Dictionary<string, string>>
        {
            ["English"] = new() { ["سلام دنیا"] = "Hello", ["نوبت"] = "{Part_2}: {Part_1}" },
        }) { Language = "English" });
        process.Do(() => test(new Label()));
    }
}
