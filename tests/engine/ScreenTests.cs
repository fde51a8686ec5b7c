using SkiaSharp;

namespace Tarnwick.Tests.Engine;

public class ScreenTests
{
    [Fact]
    public void APictureSeenAtManySizesAtOnceComesToRest()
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
