using System.Numerics;

namespace Tarnwick.Framework;

public static class Vector2Ext
{
    /// <summary>
    /// Puts a widget over something in the world, at an offset that turns with it. The widget lies on the canvas itself or on
    /// something that covers it. Without a camera it stays where it is.
    /// </summary>
    public static void RectToWorld(this Widget rect, Camera? camera, SceneObject target, Vector3 offset = default)
    {
        if (camera is null || rect.Canvas is not { } canvas) return;
        var point = target.WorldPosition + Vector3.Transform(offset, target.WorldRotation);
        var place = canvas.FromScreen(camera.ToScreen(point)) - rect.Anchor.Middle * canvas.Room;
        // Many do this in every frame, and setting an offset lays out and draws anew.
        if (rect.Offset != place) rect.Offset = place;
    }
}
