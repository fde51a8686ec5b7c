using SkiaSharp;

namespace Tarnwick.Tests.Engine;

public class ScreenTests
{
    /// <summary>If a window is higher than the screen, the buttons at its bottom can't be reached.</summary>
    [Theory]
    [InlineData(1920, 1040, 1280, 800)]
    [InlineData(1366, 728, 1164, 728)]
    [InlineData(1080, 1880, 450, 1000)]
    public void AWindowOpensAsLargeAsTheScreenAllows(float width, float height, int expectedWidth, int expectedHeight) =>
        Assert.Equal((expectedWidth, expectedHeight), Window.OpeningSize(new(width, height)));

    [Fact]
    public void APictureShownInManySizesIsNotRedrawnForEver()
    {
        var stage = new Stage();
        stage.Run(() =>
        {
            foreach (var size in Enumerable.Range(20, 14))
                stage.Canvas.Add(new Image { Picture = "icons/crown", Size = new(size) });
            using var surface = SKSurface.Create(new SKImageInfo(1080, 2400));
            var screen = stage.Process.The<Screen>();
            for (var frame = 0; frame < 3; frame++) screen.Draw(surface.Canvas);
            Assert.False(screen.NeedsDrawing);
        });
    }
}
