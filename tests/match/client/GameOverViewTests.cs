using SkiaSharp;
using Tarnwick.Match.Client;
using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Match.Client;

public class GameOverViewTests
{
    /// <param name="winners">In the order of their ranks. There is room for five.</param>
    [Theory]
    [InlineData("", "")]
    [InlineData("me", "me")]
    [InlineData("a b", "a b")]
    [InlineData("me a b", "a me b")]
    [InlineData("a b c d e f", "a b c d e")]
    [InlineData("a b c d e f me", "a b me c d")]
    public void AWinnerIsInTheMiddleOfThePhoto(string winners, string photo)
    {
        var stage = new Stage();
        var view = stage.Show(static () => new GameOverView(new Panel()));
        stage.Run(() =>
        {
            view.Celebrate(winners.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static name => (name, (Figure?)new Figure(), name == "me")));
            view.ShowNow();
        });
        Assert.Equal(photo, string.Join(' ', view.Below<FigureImage>().Select(static figure => figure.Parent!.Parent!.Below<Label>().Single().Text)));
    }

    /// <summary>Only some of twelve players fit on the page, and nothing of the next one. Whoever has lost is at the end of the list.</summary>
    [Fact]
    public void TheResultShowsThatItGoesOn()
    {
        var stage = new Stage();
        var view = stage.Show(static () => new GameOverView(new Panel()));
        stage.Run(() =>
        {
            for (var rank = 1; rank <= 12; rank++)
                view.Add(new(new($"{rank}", $"{rank}", null, rank, IsMine: false, Score: null, Gold: 0), new UiContentMatchResultData()));
            view.ShowNow();
        });
        stage.Clock.Run(3);
        stage.Run(() =>
        {
            using var seen = SKBitmap.Decode(stage.Process.The<Screen>().ToPng());
            var list = view.Below<ScrollView>().Single().OnCanvas;
            Assert.NotEqual(seen.GetPixel((int)list.X + 10, (int)list.Bottom - 12), seen.GetPixel((int)list.X + 10, (int)list.Y + 40));
        });
    }
}
