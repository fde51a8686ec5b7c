using System.Diagnostics;
using SkiaSharp;

namespace Tarnwick.Devtools;

/// <summary>A phone without a window, whose frames are drawn and timed.</summary>
class PhoneRun
{
    readonly Screen screen;
    readonly SKSurface surface;
    readonly Garbage garbage = new();
    long now;
    bool hasDrawn;

    protected PhoneRun(string scene, bool isLarge = false)
    {
        var (width, height) = isLarge ? (1920, 1080) : (450, 1000);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Process = new(scene);
        screen = Process.The<Screen>();
        Process.Run(() => screen.Resize(new(width, height)));
        DeveloperScenes.Define(Process);
        Phone.Begin(Process, scene);
        Next();
    }

    protected GameProcess Process { get; }

    protected void Pass(int frames)
    {
        for (var i = 0; i < frames; i++) Next();
    }

    /// <summary>Milliseconds for the frames of ten seconds. Frames without changes are left out, because they would improve the result.</summary>
    protected double[] Time(Action<int> each)
    {
        var times = new List<double>();
        for (var frame = 0; frame < 600; frame++)
        {
            Process.Run(() => each(frame));
            var time = Next();
            if (hasDrawn) times.Add(time);
        }
        return [.. times];
    }

    /// <summary>Runs one frame and draws it if anything has changed, as a window does; returns the milliseconds.</summary>
    protected double Next()
    {
        var watch = Stopwatch.StartNew();
        Process.Step(now += Process.StepTicks);
        hasDrawn = screen.NeedsDrawing;
        if (hasDrawn) Process.Run(() => screen.Draw(surface.Canvas));
        var time = watch.Elapsed.TotalMilliseconds;
        garbage.CollectWithin(Bench.Frame - time);
        return time;
    }
}
