using System.Numerics;

namespace Tarnwick.Devtools;

/// <summary>Walks as the stick, the arrow keys or W, A, S and D say. The arrows accelerate gradually, the letters at once.</summary>
sealed class Walker(VirtualJoystick stick, SceneObject body, SceneObject[] feet) : Component, IUpdated
{
    const float StepLength = 1.1f;

    static readonly Vector2 from = new(-4.4f, -8), to = new(4.4f, 1);

    readonly (Key Positive, Key Negative, PressedAxis Axis, Vector2 Way)[] axes =
    [
        (Key.Right, Key.Left, new CustomAxis(3, 4), Vector2.UnitX), (Key.Up, Key.Down, new CustomAxis(3, 4), Vector2.UnitY),
        (Key.D, Key.A, new CustomRawAxis(), Vector2.UnitX), (Key.W, Key.S, new CustomRawAxis(), Vector2.UnitY),
    ];

    float gait;
    Vector2 last;

    /// <summary>Units a second.</summary>
    public float Pace { get; set; } = 4;

    static Input Keys => Process.The<Input>();

    protected override void OnEnabled()
    {
        Keys.KeyPressed.Add(Press);
        Keys.KeyReleased.Add(LetGo);
        last = new(Object.Position.X, Object.Position.Y);
    }

    protected override void OnDisabled()
    {
        Keys.KeyPressed.Remove(Press);
        Keys.KeyReleased.Remove(LetGo);
        foreach (var (positive, negative, _, _) in axes)
        {
            LetGo(positive);
            LetGo(negative);
        }
    }

    void Press(Key key)
    {
        foreach (var (positive, negative, axis, _) in axes)
            if (key == positive) axis.PressedPositive();
            else if (key == negative) axis.PressedNegative();
    }

    void LetGo(Key key)
    {
        foreach (var (positive, negative, axis, _) in axes)
            if (key == positive) axis.UnpressedPositive();
            else if (key == negative) axis.UnpressedNegative();
    }

    void IUpdated.Update()
    {
        var way = new Vector2(stick.Horizontal, stick.Vertical);
        foreach (var (_, _, axis, direction) in axes)
        {
            axis.Tick();
            way += axis.Value * direction;
        }
        if (way.Length() > 1) way = Vector2.Normalize(way);
        var here = new Vector2(Object.Position.X, Object.Position.Y);
        if (way != Vector2.Zero) here = Vector2.Clamp(here + way * Pace * (float)Process.FrameTime, from, to);
        // He may also have been moved by code.
        if (here != last) Walk(last, here);
        last = here;
    }

    void Walk(Vector2 here, Vector2 there)
    {
        Object.Position = new(there, 0);
        gait += (there - here).Length() * MathF.PI / StepLength;
        body.Rotation = Turn(MathF.Sin(gait) * .06f);
        for (var side = 0; side < feet.Length; side++)
        {
            feet[side].Position = feet[side].Position with { Y = MathF.Max(0, MathF.Sin(gait + side * MathF.PI)) };
            feet[side].Rotation = Turn(MathF.Atan2(here.X - there.X, there.Y - here.Y));
        }
    }

    static Quaternion Turn(float angle) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
}
