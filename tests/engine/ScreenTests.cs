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

    /// <summary>A figure consists of several pictures, and must not fall apart.</summary>
    [Fact]
    public void ACameraMovesObjectsAsAWhole()
    {
        var stage = new Stage();
        stage.Run(() =>
        {
            stage.Process.The<Screen>().Resize(new(100));
            stage.Process.Scenes.Active!.Add(new Camera { View = new(10), Arrangement = static at => at * 2 });
            var part = new Sprite { Picture = "room/day", Position = new(0, 2, 0) };
            stage.Process.Scenes.Active.Add(new SceneObject { Position = new(1, 0, 0), Children = [part] });
            using var picture = SKBitmap.Decode(stage.Process.The<Screen>().ToPng());
            var backdrop = picture.GetPixel(0, 0);
            // Ten pixels are one unit.
            Assert.NotEqual(backdrop, picture.GetPixel(70, 30));
            Assert.All([(60, 30), (70, 10), (60, 10)], other => Assert.Equal(backdrop, picture.GetPixel(other.Item1, other.Item2)));
        });
    }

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
