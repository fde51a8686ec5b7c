namespace Tarnwick.Match.Client;

/// <summary>The part of the window for the table and everything on it. Room and camera are aligned to it: its middle is the middle of the world.</summary>
public sealed class TablePlace : Panel
{
    /// <summary>How much higher the room is than in the lobby, to make space for the player's buttons.</summary>
    public const float Rise = 240;

    /// <summary>Width of the seats with their names.</summary>
    const float Width = 1080;

    /// <param name="eye">Parent of the camera, so that it can be shaken at any position.</param>
    public TablePlace(Room room, SceneObject eye) : base("Table place")
    {
        Anchor = Anchor.Fill;
        Components = [new Shaped(isWide =>
        {
            var window = Canvas!.Room;
            var missing = Math.Max(0, Engine.Canvas.Phone.Y - window.Y);
            // In a low window, the wall behind the far seats is cut off.
            var up = isWide ? 115 : Math.Min(180, missing * .375f);
            var (left, right) = isWide ? (Math.Clamp(window.X - Width - Frame.Side, 0, Frame.Side), Frame.Side) : (0, 0);
            Inset = new(left, -up, right, up);
            room.Inset = new(left - right, -missing / 2 - up - Rise, 0, -missing / 2 + up + Rise);
            eye.Position = new((right - left) / 200, -up / 100, 0);
        })];
    }
}
