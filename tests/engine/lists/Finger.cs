using System.Numerics;

namespace Tarnwick.Tests.Engine;

/// <summary>A finger on a stage's screen.</summary>
sealed class Finger(Stage stage)
{
    Vector2 at;

    public void Press(float x, float y) => stage.Run(() => stage.Input.Press(at = new(x, y)));

    /// <summary>Moves evenly over a number of frames, or at once.</summary>
    public void Move(float x, float y, int frames = 0)
    {
        var step = new Vector2(x, y) / Math.Max(1, frames);
        for (var i = 0; i < Math.Max(1, frames); i++)
        {
            stage.Run(() => stage.Input.Move(at += step));
            if (frames > 0) stage.Clock.Run(1 / 60.0);
        }
    }

    public void Release() => stage.Run(() => stage.Input.Release(at));
}

/// <summary>A plain block that can be tapped and counts how often it is drawn.</summary>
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
