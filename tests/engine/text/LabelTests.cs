using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Tests.Engine;

public class LabelTests
{
    readonly Stage stage = new();

    Vector2 Measured(Label label, float width = float.PositiveInfinity, float height = float.PositiveInfinity)
    {
        var size = Vector2.Zero;
        stage.Run(() => size = label.Measure(new(width, height)));
        return size;
    }

    [Fact]
    public void AProcessWithoutAScreenLoadsNoFont()
    {
        var label = stage.Show(() => new Label("سلام") { SmallestSize = 20 });
        var input = stage.Show(() => new TextInput("سلام"));
        stage.Run(() =>
        {
            label.Text = "بدرود";
            label.Style = new(60, 700);
            input.Text = "بدرود";
        });
        stage.Clock.Run(1);
        Assert.False(stage.Process.Has<Fonts>(out _));
    }

    [Fact]
    public void AnyTextThatAPlayerEntersCanBeShown()
    {
        foreach (var text in new[] { "a\u2066\nb\u2069", "\u2067سلام\n\u202Eabc", "نیمی از یک شکلک \uD83D", "👩‍🚀🇮🇷 中文 ﷺ\0\n\n", new('ا', 3000) })
            Assert.True(Measured(new(text), 500).X > 0);
    }

    [Theory]
    [InlineData("بازیکن 7", false, "بازیکن ۷")]
    [InlineData("Player_7", true, "Player_7")]
    [InlineData("<b>x</b>", false, "<b>x</b>")]
    public void OnlyDigitsAreChangedForDisplay(string text, bool asWritten, string seen) =>
        Assert.Equal(Measured(new(seen) { AsWritten = true }), Measured(new(text) { AsWritten = asWritten }));

    [Fact]
    public void ATextWrapsAndIsCutAfterItsLastLine()
    {
        const string Long = "شهر در خواب است و فقط چراغ قهوه‌خانه روشن مانده";
        var line = Measured(new(Long));
        var wrapped = Measured(new(Long), line.X / 2.5f);
        Assert.Equal(3, wrapped.Y / line.Y, .01);
        Assert.Equal(2, Measured(new(Long) { MaxLines = 2 }, line.X / 2.5f).Y / line.Y, .01);
        Assert.InRange(Measured(new(Long) { MaxLines = 1 }, 300).X, 200, 300);
        // A name that is cut ends with a whole word, and is shown in full once there is room.
        var name = new Label("شاهزاده خانم گلستان") { AsWritten = true, MaxLines = 1 };
        var (all, words) = (Measured(name, 2000).X, Measured(new("شاهزاده خانم"), 2000).X);
        Assert.Equal([words, all], [Measured(name, words + 10).X, Measured(name, all + 10).X]);

        var label = stage.Show(() => new Label(Long) { Size = new(line.X / 2.5f, 0) });
        stage.Run(label.LayoutNow);
        Assert.Equal(3, label.LineCount);
    }

    [Fact]
    public void AnEmptyTextHasNoHeightUnlessItKeepsItsLine()
    {
        Assert.Equal(Vector2.Zero, Measured(new()));
        Assert.Equal(Measured(new("ا")).Y, Measured(new() { KeepsLine = true }).Y);
    }

    [Theory]
    [InlineData(2000, 200, 1)] // Enough room.
    [InlineData(400, 60, .35f)]
    [InlineData(250, 200, .35f)] // On several lines.
    [InlineData(60, 2000, .2f)] // No word may be broken.
    public void LettersShrinkUntilTheTextFits(float width, float height, float least)
    {
        var full = Measured(new("رای‌گیری برای پدرخوانده") { Style = new(80) });
        var size = Measured(new("رای‌گیری برای پدرخوانده") { Style = new(80), SmallestSize = 8 }, width, height);
        Assert.True(size.X <= width && size.Y <= height, $"{size} is too large");
        // The letters are as large as possible: they nearly fill the room.
        Assert.True(size == full || size.X > width * least || size.Y > height * .7f, $"{size} is too small");
    }

    [Fact]
    public void LettersAppearOneByOneInTheirFinalShapeAndPlace()
    {
        const string text = "نوبت توست 7";
        stage.Run(() => stage.Process.The<Screen>().Resize(new(540, 1200)));
        var label = stage.Show(() => new Label(text) { Style = new(120), Components = [new LetterByLetterAppearAnim { stepFreezeTime = 1 }] });
        var before = 0;
        var whole = Ink(int.MaxValue);
        for (var letters = 0; letters < text.Length; letters++)
        {
            var ink = Ink(letters);
            Assert.True(ink.Count == 0 ? letters == 0 : letters > 0, $"{letters} letters cover {ink.Count} pixels.");
            Assert.Subset(whole, ink);
            Assert.InRange(ink.Count, before, whole.Count - 1);
            before = ink.Count;
        }

        stage.Clock.Run(3.5);
        Assert.Equal(3, label.SeenLetters);
        stage.Run(() => Assert.True(label.Get<LetterByLetterAppearAnim>()!.Finish()));
        stage.Clock.Run(2);
        Assert.Equal(whole, Ink(label.SeenLetters));

        HashSet<(int X, int Y)> Ink(int letters)
        {
            stage.Run(() => label.SeenLetters = letters);
            return Drawn();
        }
    }

    [Fact]
    public void TheDotsFollowACutLatinText()
    {
        stage.Show(static () => new Label("Alexander the great of Macedonia") { MaxLines = 1, Size = new(300, 80) });
        var ink = Drawn();
        var right = ink.Max(static at => at.X);
        var top = ink.Min(static at => at.Y);
        var bottom = ink.Max(static at => at.Y);
        Assert.True(ink.Where(at => at.X > right - 4).Min(static at => at.Y) > (top + 2 * bottom) / 3, "At the right end there is no dot.");
    }

    /// <summary>All pixels that differ from the ground.</summary>
    HashSet<(int X, int Y)> Drawn()
    {
        byte[] png = [];
        stage.Run(() => png = stage.Process.The<Screen>().ToPng());
        using var picture = SKBitmap.Decode(png);
        var ground = picture.GetPixel(0, 0);
        return [.. picture.Pixels.Index().Where(pixel => pixel.Item != ground).Select(pixel => (pixel.Index % picture.Width, pixel.Index / picture.Width))];
    }
}
