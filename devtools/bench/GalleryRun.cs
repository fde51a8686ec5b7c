using System.Diagnostics;

namespace Tarnwick.Devtools;

/// <summary>Opens the gallery's pages and moves everything that can be moved.</summary>
sealed class GalleryRun(bool isLarge = false) : PhoneRun(GalleryScene.Name, isLarge)
{
    /// <summary>The first frame of each page, except the one that is already open.</summary>
    public double[] Open() => [.. Process.Scenes.All<Button>().Where(static b => b.Name.EndsWith("Tab", StringComparison.Ordinal)).Skip(1).Select(tab =>
    {
        Tap(tab);
        var first = Next();
        Pass(60);
        return first;
    })];

    public double[] Redraw() => Time("Controls", _ => Process.Scenes.Touched.Raise());

    /// <summary>Scrolls a page of texts up and down.</summary>
    public double[] Scroll() => Time("Texts", frame => Turn(frame / 50 % 2 == 0 ? -.1f : .1f));

    /// <summary>Scrolls to older and older messages, whose rows are laid out when they appear.</summary>
    public double[] ScrollChat() => Time("Chat", _ => Turn(.3f));

    public double[] MoveWidgets() => Time("Windows", frame =>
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

    double[] Time(string page, Action<int> each)
    {
        Show(page);
        return Time(each);
    }

    void Show(string page)
    {
        Tap(Find(page + "Tab"));
        Pass(120);
    }

    void Tap(Button button) => Process.Run(() => Process.The<Input>().TapOn(button));

    Button Find(string name) => Process.Scenes.All<Button>().First(b => b.Name == name);

    void Turn(float wheel) => Process.The<Input>().Wheel(Process.The<Screen>().Size / 2, new(0, wheel));
}
