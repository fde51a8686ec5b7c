using System.Diagnostics;
using SkiaSharp;
using Tarnwick.Scenes;

namespace Tarnwick.Devtools;

/// <summary>The gallery on a phone without a window, whose frames are drawn by the processor and timed.</summary>
sealed class GalleryRun
{
    readonly GameProcess process = new("gallery");
    readonly Screen screen;
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(450, 1000, SKColorType.Bgra8888, SKAlphaType.Opaque));
    long now;
    bool hasDrawn;

    public GalleryRun()
    {
        screen = process.The<Screen>();
        process.Run(() => screen.Resize(new(450, 1000)));
        Phone.Begin(process, GalleryScene.Name);
        Next();
    }

    /// <summary>The first frame of every page but the one that is open.</summary>
    public double[] Open() => [.. process.Scenes.All<Button>().Where(static b => b.Name.EndsWith("Tab", StringComparison.Ordinal)).Skip(1).Select(tab =>
    {
        Tap(tab);
        var first = Next();
        Pass(60);
        return first;
    })];

    public double[] Redraw() => Time("Controls", _ => process.Scenes.Touched.Raise());

    /// <summary>Up and down a page of texts.</summary>
    public double[] Scroll() => Time("Texts", frame => Turn(frame / 50 % 2 == 0 ? -.1f : .1f));

    /// <summary>Always on into older speeches, whose rows are laid out as they appear.</summary>
    public double[] ReadBack() => Time("Chat", _ => Turn(.3f));

    public double[] Race() => Time("Windows", frame =>
    {
        if (frame % 48 == 0) Find("Race").Press();
    });

    /// <summary>A minute in which nothing happens, frame by frame as in a window.</summary>
    public double Rest()
    {
        Show("Controls");
        var watch = Stopwatch.StartNew();
        Pass(3600);
        return watch.Elapsed.TotalMilliseconds;
    }

    void Show(string page)
    {
        Tap(Find(page + "Tab"));
        Pass(120);
    }

    void Tap(Button button) => process.Run(() => process.The<Input>().TapOn(button));

    Button Find(string name) => process.Scenes.All<Button>().First(b => b.Name == name);

    void Turn(float wheel) => process.The<Input>().Wheel(new(225, 500), new(0, wheel));

    void Pass(int frames)
    {
        for (var i = 0; i < frames; i++) Next();
    }

    /// <summary>The times of ten seconds' frames on a page. Those in which nothing moved would only flatter it.</summary>
    double[] Time(string page, Action<int> each)
    {
        Show(page);
        var times = new List<double>();
        for (var frame = 0; frame < 600; frame++)
        {
            process.Run(() => each(frame));
            var time = Next();
            if (hasDrawn) times.Add(time);
        }
        return [.. times];
    }

    /// <summary>Steps one frame and draws it if anything has changed, as a window does; answers how long that took.</summary>
    double Next()
    {
        var watch = Stopwatch.StartNew();
        process.Step(now += process.StepTicks);
        hasDrawn = screen.NeedsDrawing;
        if (hasDrawn) process.Run(() => screen.Draw(surface.Canvas));
        return watch.Elapsed.TotalMilliseconds;
    }
}
