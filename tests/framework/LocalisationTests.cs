namespace Tarnwick.Tests.Framework;

public class LocalisationTests
{
    /// <summary>A term is recognised by its words, whatever its marks. A name that is only part of a term isn't one.</summary>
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
    public void ValuesAreInsertedIntoTheTranslatedTerm(string text, string shown, bool hasValues) => InEnglish(label =>
    {
        Assert.Equal(hasValues, label.SetTermAndValueParameter(text));
        Assert.Equal(shown, label.Text.Replace("\u2060", ""));
    });

    /// <summary>The match server puts names into terms. They appear unchanged, the reader's own as "you". If two terms match, the longer one is used.</summary>
    [Theory]
    [InlineData("نوبت علی، است.", "Now: علی،")]
    [InlineData("نوبت رضا است.", "You!")]
    [InlineData("نوبت تو است.", "Now: تو")]
    [InlineData("نوبت است. است.", "Now: است.")]
    [InlineData("نوبت 2 از 3 است.", "2/3")]
    [InlineData("نوبت است.", "نوبت است.")]
    public void ATermIsRecognisedWithValuesInIt(string text, string shown) => InEnglish(label =>
    {
        label.SetTerm(text);
        Assert.Equal(shown, label.Text);
    });

    [Fact]
    public void AValueIsShownWithAndWithoutATerm() => InEnglish(label =>
    {
        label.SetValueLocalizeParamManager("Part_1", "500");
        Assert.Equal(("500", true), (label.Text, label.Active));
        label.SetTerm("نوبت");
        label.SetValueLocalizeParamManager("Part_2", "12");
        Assert.Equal("12: 500", label.Text);
        // A term doesn't keep the values of the one before.
        label.SetTerm("سلام دنیا");
        label.SetTerm("نوبت");
        Assert.Equal("{Part_2}: {Part_1}", label.Text);
    });

    static void InEnglish(Action<Label> test)
    {
        var process = new GameProcess("phone");
        process.Use(new LanguageSource(new Dictionary<string, Dictionary<string, string>>
        {
            ["English"] = new()
            {
                ["سلام دنیا"] = "Hello", ["نوبت"] = "{Part_2}: {Part_1}",
                ["نوبت {Part_1} است."] = "Now: {Part_1}", ["نوبت {Part_1} از {Part_2} است."] = "{Part_1}/{Part_2}", ["نوبت <you> است."] = "You!",
            },
        })
        {
            Language = "English", Reader = "رضا",
        });
        process.Do(() => test(new Label()));
    }
}
