using System.Globalization;

namespace Tarnwick.Tests.Framework;

public sealed class TextValueTests : IDisposable
{
    readonly CultureInfo before = CultureInfo.CurrentCulture;

    public TextValueTests()
    {
        // A phone whose player writes 0,5 with a comma.
        var local = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (local.NumberFormat.NumberDecimalSeparator, local.NumberFormat.NumberGroupSeparator, local.NumberFormat.NegativeSign) = (",", ".", "~");
        CultureInfo.CurrentCulture = local;
    }

    public void Dispose() => CultureInfo.CurrentCulture = before;

    [Theory]
    [InlineData(null, 0, 0, false)]
    [InlineData("", 0, 0, false)]
    [InlineData(" -12 ", -12, -12, false)]
    [InlineData("0.5", 0, .5f, false)]
    [InlineData("1,234", 0, 1234, false)]
    [InlineData("1e3", 0, 1000, false)]
    [InlineData("3000000000", 0, 3e9f, false)]
    [InlineData("NaN", 0, 0, false)]
    [InlineData("1e99", 0, 0, false)]
    [InlineData("1", 1, 1, false)]
    [InlineData("True", 0, 0, true)]
    [InlineData("it is TRUE", 0, 0, true)]
    public void TextsAreParsedInAnyCultureOrCountAsZero(string? text, int whole, float real, bool flag)
    {
        Assert.Equal(whole, text.ToInt());
        Assert.Equal(real, text.ToFloat());
        Assert.Equal(flag, text.ToBool());
    }

    [Fact]
    public void AColourIsWrittenAndReadBack()
    {
        var colour = new Colour(12, 0, 255, 128);
        Assert.Equal(colour, colour.ToText().ToColor());
        Assert.Equal(new Colour(128, 0, 0, 0), """{"r":0.5}""".ToColor());
    }
}
