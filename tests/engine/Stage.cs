using System.Numerics;

namespace Tarnwick.Tests.Engine;

/// <summary>A phone whose screen has one pixel per unit, with a canvas for the test's widgets.</summary>
sealed class Stage
{
    readonly List<string> errors = [];

    public Stage()
    {
        Process.Log.Written.Add(entry => errors.Add(entry.Text));
        Clock.Add(Process);
        Process.Scenes.Define("Stage", () => [Canvas]);
        Run(() => Process.Scenes.Load("Stage").Detach("test"));
        Clock.Run(.05);
    }

    public HandClock Clock { get; } = new();
    public GameProcess Process { get; } = new("stage");
    public Canvas Canvas { get; } = new();
    public Input Input => Process.The<Input>();

    /// <summary>Runs an action in the phone's process; its error fails the test.</summary>
    public void Run(Action action)
    {
        Process.Run(action);
        Assert.Empty(errors);
    }

    public T Show<T>(Func<T> make) where T : SceneObject
    {
        T made = null!;
        Run(() => Canvas.Add(made = make()));
        return made;
    }

    public void Tap(Widget widget, Vector2 beside = default) => Run(() =>
    {
        Canvas.LayoutNow();
        Input.Tap(widget.OnCanvas.Centre + beside);
    });
}
