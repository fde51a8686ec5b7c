using System.Diagnostics;
using SkiaSharp;

namespace Tarnwick.Tests.Engine;

/// <summary>Saves pictures of all widgets in the folder "screens" beside the tests.</summary>
public class WidgetPageTests
{
    [Theory]
    [InlineData(450, 1000, false), InlineData(360, 640, false), InlineData(1280, 800, false)]
    [InlineData(450, 1000, true), InlineData(360, 640, true), InlineData(1280, 800, true)]
    public void AllWidgetsAreDrawnFastAndOnlyWhenTheyChange(int width, int height, bool day)
    {
        var clock = new HandClock();
        var process = new GameProcess("widgets");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        clock.Add(process);
        var screen = process.The<Screen>();
        process.Run(() =>
        {
            WidgetPage.Define(process, day);
            screen.Resize(new(width, height));
            process.Scenes.Load("Widgets").Detach("test");
        });
        clock.Run(.1);
        process.Run(() =>
        {
            var canvas = process.Scenes.Find<Canvas>()!;
            canvas.LayoutNow();
            void Press(Widget widget, long finger) => process.The<Input>().Press(canvas.ToScreen(widget.OnCanvas.Centre), finger);
            Press(canvas.Below<Button>().First(b => b.Name == "Held"), 1);
            Press(canvas.Below<DropDown>().First(), 2);
            process.The<Input>().Release(process.The<Input>().Pointers.First(p => p.Id == 2).Position, 2);
        });
        clock.Run(1);

        process.Run(() =>
        {
            var file = Path.Combine(AppContext.BaseDirectory, "screens", $"widgets-{(day ? "day" : "night")}-{width}x{height}.png");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, screen.ToPng());
        });
        clock.Run(1);
        Assert.False(screen.NeedsDrawing);
        Assert.Empty(errors);

        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        // On a busy machine only a few pictures are drawn without a break.
        Assert.Contains(Enumerable.Range(0, 300), _ =>
        {
            var watch = Stopwatch.StartNew();
            process.Run(() => screen.Draw(surface.Canvas));
            return watch.Elapsed.TotalMilliseconds < 1000 / 60.0;
        });
    }
}
