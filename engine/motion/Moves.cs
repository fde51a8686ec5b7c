using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Animations of an object's properties, in seconds of game time. A new animation replaces the previous one of the same property. If the object is disabled or
/// destroyed, it reaches its goal at once.
/// </summary>
public static class Moves
{
    public static Tween Animate(this SceneObject owner, string property, float from, float to, double seconds, Action<float> set,
        Func<float, float>? ease = null) =>
        Start(owner, new(property, seconds, share => set(float.Lerp(from, to, share)), ease));

    public static Tween Animate(this SceneObject owner, string property, Vector2 from, Vector2 to, double seconds, Action<Vector2> set,
        Func<float, float>? ease = null) =>
        Start(owner, new(property, seconds, share => set(Vector2.Lerp(from, to, share)), ease));

    public static Tween Animate(this SceneObject owner, string property, Vector3 from, Vector3 to, double seconds, Action<Vector3> set,
        Func<float, float>? ease = null) =>
        Start(owner, new(property, seconds, share => set(Vector3.Lerp(from, to, share)), ease));

    public static Tween Animate(this SceneObject owner, string property, Colour from, Colour to, double seconds, Action<Colour> set,
        Func<float, float>? ease = null) =>
        Start(owner, new(property, seconds, share => set(Colour.Mix(from, to, share)), ease));

    public static Tween PositionTo(this SceneObject thing, Vector3 to, double seconds, Func<float, float>? ease = null) =>
        thing.Animate(nameof(thing.Position), thing.Position, to, seconds, at => thing.Position = at, ease);

    public static Tween ScaleTo(this SceneObject thing, float to, double seconds, Func<float, float>? ease = null) =>
        thing.Animate(nameof(thing.Scale), thing.Scale, new(to, to, 1), seconds, scale => thing.Scale = scale, ease);

    public static Tween FadeTo(this Widget widget, float to, double seconds, Func<float, float>? ease = null) =>
        widget.Animate(nameof(widget.Opacity), widget.Opacity, to, seconds, opacity => widget.Opacity = opacity, ease);

    public static Tween OffsetTo(this Widget widget, Vector2 to, double seconds, Func<float, float>? ease = null) =>
        widget.Animate(nameof(widget.Offset), widget.Offset, to, seconds, offset => widget.Offset = offset, ease);

    public static Tween SizeTo(this Widget widget, Vector2 to, double seconds, Func<float, float>? ease = null) =>
        widget.Animate(nameof(widget.Size), widget.Size, to, seconds, size => widget.Size = size, ease);

    static Tween Start(SceneObject owner, Tween tween)
    {
        var motion = owner.Get<Motion>();
        if (owner.IsActive)
        {
            if (motion is null) owner.Add(motion = new Motion());
            motion.Start(tween);
        }
        else tween.Finish();
        return tween;
    }
}
