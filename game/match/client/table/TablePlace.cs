namespace Tarnwick.Match.Client;

/// <summary>
/// The part of the window in which the table stands, with all that lies on it. The room and the camera go along: the middle of this place is
/// the middle of the world.
/// </summary>
public sealed class TablePlace : Panel
{
    /// <summary>The room stands so much higher than in the lobby: the player's own buttons need its foot.</summary>
    public const float Rise = 240;

    /// <summary>The seats with their names are so wide.</summary>
    const float Width = 1080;

    /// <param name="eye">Carries the camera, which can so be shaken wherever it looks.</param>
    public TablePlace(Room room, SceneObject eye) : base("Table place")
    {
        Anchor = Anchor.Fill;
        Components = [new Shaped(isWide =>
        {
            var window = Canvas!.Room;
            var missing = Math.Max(0, Engine.Canvas.Phone.Y - window.Y);
            // What a low window lacks is taken from the wall behind the far seats.
            var up = isWide ? 115 : Math.Min(180, missing * .375f);
            var (left, right) = isWide ? (Math.Clamp(window.X - Width - Frame.Side, 0, Frame.Side), Frame.Side) : (0, 0);
            Inset = new(left, -up, right, up);
            room.Inset = new(left - right, -missing / 2 - up - Rise, 0, -missing / 2 + up + Rise);
            eye.Position = new((right - left) / 200, -up / 100, 0);
        })];
    }
}
