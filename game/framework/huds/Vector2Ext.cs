using System.Numerics;

namespace Tarnwick.Framework;

public static class Vector2Ext
{
    /// <summary>
    /// Places a widget over an object in the world, with an offset that rotates with the object. The widget must be directly on the canvas or on something that
    /// covers it. Without a camera it doesn't move.
    /// </summary>
    public static void RectToWorld(this Widget rect, Camera? camera, SceneObject target, Vector3 offset = default)
    {
        if (camera is null || rect.Canvas is not { } canvas) return;
        var point = target.WorldPosition + Vector3.Transform(offset, target.WorldRotation);
        var place = canvas.FromScreen(camera.ToScreen(point)) - rect.Anchor.Middle * canvas.Room;
        // Checked because many widgets do this in each frame, and setting an offset causes a new layout.
        if (rect.Offset != place) rect.Offset = place;
    }
}
