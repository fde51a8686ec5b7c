using System.Numerics;
using Tarnwick.Engine;

namespace Tarnwick.Tests.Engine;

/// <summary>A phone of 1080 by 2400 pixels, a unit each, with some widgets on it and a finger.</summary>
sealed class Stage
{
    const double frame = 1 / 60.0;
    Vector2 finger;

    public Stage(params Widget[] widgets)
    {
        Clock.Add(Process);
        Process.Run(() => Process.The<Screen>().Resize(Canvas.Phone));
        Process.Scenes.Define("stage", () => [new Canvas { Children = widgets }]);
        Process.Run(() => Process.Scenes.Load("stage").Detach("test"));
        Clock.Run(frame);
        Process.Run(() => widgets[0].LayoutNow());
    }

    public HandClock Clock { get; } = new();
    public GameProcess Process { get; } = new("phone", new DateTime(2025, 1, 1), 1);

    Input Input => Process.The<Input>();

    public void Do(Action action) => Process.Run(action);

    public T Ask<T>(Func<T> question)
    {
        var answer = default(T)!;
        Process.Run(() => answer = question());
        return answer;
    }

    public void Press(float x, float y) => Do(() => Input.Press(finger = new(x, y)));

    /// <summary>Moves the finger evenly; in no time when no frames are given.</summary>
    public void Move(float x, float y, int frames = 0)
    {
        var step = new Vector2(x, y) / Math.Max(1, frames);
        for (var i = 0; i < Math.Max(1, frames); i++)
        {
            Do(() => Input.Move(finger += step));
            if (frames > 0) Clock.Run(frame);
        }
    }

    public void Release() => Do(() => Input.Release(finger));

    public void Tap(float x, float y) => Do(() => Input.Tap(new(x, y)));

    public void Wheel(float x, float y, float steps) => Do(() => Input.Wheel(new(x, y), new(0, steps)));
}

/// <summary>A plain block that can be tapped and counts how often it was drawn.</summary>
class Block : Widget, IClicked
{
    public Block(float width, float height)
    {
        Size = new(width, height);
        TouchPasses = false;
    }

    public int Clicks { get; private set; }
    public int Paints { get; private set; }

    public void OnClick(Pointer pointer) => Clicks++;

    protected override void Paint(Painter painter, Vector2 size) => Paints++;
}
