using SkiaSharp;

namespace Tarnwick.Tests.Engine;

public class ScreenTests
{
    /// <summary>If a window with its frame is higher than the screen, its title bar or the buttons at its bottom can't be reached.</summary>
    [Theory]
    [InlineData(1920, 1040, 1, 1280, 800)]
    [InlineData(1366, 728, 1, 1052, 658)]
    [InlineData(1080, 1880, 1, 450, 1000)]
    [InlineData(1920, 1040, 1.5f, 1496, 934)]
    [InlineData(3840, 2080, 2, 1920, 1200)]
    public void AWindowOpensAsLargeAsTheScreenAllows(float width, float height, float scale, int expectedWidth, int expectedHeight) =>
        Assert.Equal((expectedWidth, expectedHeight), WindowPlace.OpeningSize(new(width, height), scale));

    /// <summary>A screen may have been unplugged since the last time, or have got another resolution.</summary>
    [Theory]
    [InlineData("300 60 1280 800 1", true)]
    [InlineData("-900 60 1280 800 0", false)]
    [InlineData("2000 60 1280 700 0", true)]
    [InlineData("2000 900 1280 800 0", false)]
    [InlineData("300 0 1500 1100 0", false)]
    [InlineData("300 60 0 800 0", false)]
    [InlineData("300 60 1280", false)]
    public void AWindowReturnsToItsPlaceIfThatIsStillOnAScreen(string kept, bool isUsed)
    {
        Rect[] screens = [new(0, 0, 1920, 1040), new(1920, 0, 1366, 768)];
        Assert.Equal(isUsed, WindowPlace.Read(kept) is { } place && place.IsOn(screens) && place.Write() == kept);
    }

    /// <summary>Only an orderly end keeps the window's real place. After a crash it opens where a second one would have.</summary>
    [Theory]
    [InlineData("56 40 1168 730 0")]
    [InlineData("300 60 700 500 0")]
    public void AWindowStaysOnItsScreenAfterManyCrashes(string kept)
    {
        Rect[] screens = [new(0, 0, 1280, 800), new(1280, 0, 1024, 768)];
        var place = WindowPlace.Read(kept)!.Value;
        for (var crash = 0; crash < 50; crash++) place = place.Beside(screens);
        Assert.InRange(place.X + place.Width, 0, 1280);
        Assert.InRange(place.Y + place.Height, 0, 800);
    }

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

    /// <summary>Its picture is kept, but mustn't outlive a change.</summary>
    [Fact]
    public void AStillShowsEveryChange()
    {
        var stage = new Stage();
        var (red, blue) = (Colour.Of(0xFF0000), Colour.Of(0x0000FF));
        Panel spot = null!;
        var whole = stage.Show(() => new Panel
        {
            Size = new(100),
            Children = [new Still { Anchor = Anchor.Fill, Children = [spot = new Panel { Size = new(40), Style = new() { Fill = red } }] }],
        });
        (int X, int Y) middle = (540, 1200);
        Assert.Equal([new SKColor(255, 0, 0)], Seen(middle));

        stage.Run(() => spot.Style = new() { Fill = blue });
        Assert.Equal([new SKColor(0, 0, 255)], Seen(middle));
        stage.Run(() => whole.Offset = new(200, 0));
        Assert.NotEqual([new SKColor(0, 0, 255)], Seen(middle));
        Assert.Equal([new SKColor(0, 0, 255)], Seen((middle.X + 200, middle.Y)));
        stage.Run(() => whole.Opacity = 0);
        Assert.NotEqual([new SKColor(0, 0, 255)], Seen((middle.X + 200, middle.Y)));

        // Its colours in the next frames, as far as they differ.
        SKColor[] Seen((int X, int Y) at)
        {
            var colours = new HashSet<SKColor>();
            stage.Run(() =>
            {
                for (var frame = 0; frame < 4; frame++)
                {
                    using var picture = SKBitmap.Decode(stage.Process.The<Screen>().ToPng());
                    colours.Add(picture.GetPixel(at.X, at.Y));
                }
            });
            return [.. colours];
        }
    }
}
