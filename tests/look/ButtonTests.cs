using SkiaSharp;
using Tarnwick.Look;
using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Look;

public class ButtonTests
{
    /// <summary>A disabled button often says why it can't be used.</summary>
    [Fact]
    public void DisabledButtonsCanBeReadOnAnyBackground()
    {
        foreach (var style in (ButtonStyle[])[Buttons.Primary, Buttons.Second, Buttons.Danger, Buttons.Quiet])
            foreach (var behind in (Colour[])[Palette.Indigo, Palette.Cream])
            {
                var stage = new Stage();
                stage.Run(() => stage.Process.The<Screen>().Resize(new(400, 200)));
                // The icon is drawn in the colour of the text, and large enough for a pixel without smoothing.
                var button = stage.Show(() => new Panel
                {
                    Anchor = Anchor.Fill, Style = new() { Fill = behind },
                    Children = [new Button("■") { Style = style with { Text = style.Text with { Size = 90 } }, Interactable = false, Anchor = Anchor.Fill }],
                });
                stage.Clock.Run(.1);
                byte[] png = [];
                stage.Run(() => png = stage.Process.The<Screen>().ToPng());
                using var picture = SKBitmap.Decode(png);
                var surface = Brightness(picture.GetPixel(60, 100));
                var contrast = Enumerable.Range(0, picture.Width).Select(x => Brightness(picture.GetPixel(x, 100)))
                    .Max(text => (Math.Max(text, surface) + .05) / (Math.Min(text, surface) + .05));
                Assert.True(contrast >= 4.5, $"{style.Fill} on {behind}: {contrast:0.0}");
            }
    }

    static double Brightness(SKColor colour) => .2126 * Linear(colour.Red) + .7152 * Linear(colour.Green) + .0722 * Linear(colour.Blue);

    static double Linear(byte value) => value <= 10 ? value / 255.0 / 12.92 : Math.Pow((value / 255.0 + .055) / 1.055, 2.4);
}
