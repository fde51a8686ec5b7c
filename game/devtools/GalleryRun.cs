using System.Diagnostics;
using SkiaSharp;
using Tarnwick.Scenes;

namespace Tarnwick.Devtools;

/// <summary>The gallery on a phone without a window, whose frames are drawn by the processor and timed.</summary>
sealed class GalleryRun
{
    const double Frame = 1 / 60.0;

    readonly HandClock clock = new();
    readonly GameProcess process = new("gallery");
    readonly Screen screen;
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(450, 1000, SKColorType.Bgra8888, SKAlphaType.Opaque));

    public GalleryRun()
    {
        screen = process.The<Screen>();
        clock.Add(process);
        process.Run(() => screen.Resize(new(450, 1000)));
        Phone.Begin(process, GalleryScene.Name);
        Next();
    }

    /// <summary>The first frame of every page but the one that is open.</summary>
    public double[] Open() => [.. process.Scenes.All<Button>().Where(static b => b.Name.EndsWith("Tab", StringComparison.Ordinal)).Skip(1).Select(tab =>
    {
        Tap(tab);
        var first = Next();
        clock.Run(1);
        return first;
    })];

    public double[] Redraw(int frames)
    {
        Show("Controls");
        return Time(frames, process.Scenes.Touched.Raise);
    }

    public double[] Scroll(int frames)
    {
        Show("Texts");
        var way = 0;
        return Time(frames, () => process.The<Input>().Wheel(new(225, 500), new(0, way++ / 100 % 2 == 0 ? -.1f : .1f)));
    }

    public double[] Race(int frames)
    {
        Show("Windows");
        var at = 0;
        return Time(frames, () =>
        {
            if (at++ % 48 == 0) Find("Race").Press();
        });
    }

    /// <summary>What so many seconds cost in which nothing happens.</summary>
    public double Rest(double seconds)
    {
        Show("Controls");
        var watch = Stopwatch.StartNew();
        clock.Run(seconds);
        if (screen.NeedsDrawing) Next();
        return watch.Elapsed.TotalMilliseconds;
    }

    void Show(string page)
    {
        Tap(Find(page + "Tab"));
        for (var i = 0; i < 60; i++) Next();
    }

    void Tap(Button button) => process.Run(() => process.The<Input>().TapOn(button));

    Button Find(string name) => process.Scenes.All<Button>().First(b => b.Name == name);

    double[] Time(int frames, Action each) => [.. Enumerable.Range(0, frames).Select(_ =>
    {
        process.Run(each);
        return Next();
    })];

    /// <summary>Lets a frame pass, draws it, and answers how long that took.</summary>
    double Next()
    {
        var watch = Stopwatch.StartNew();
        clock.Run(Frame);
        process.Run(() => screen.Draw(surface.Canvas));
        return watch.Elapsed.TotalMilliseconds;
    }
}
