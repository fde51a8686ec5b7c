using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>The part of the window for the table and everything on it. Room and camera are aligned to it: its middle is the middle of the world.</summary>
public sealed class TablePlace : Panel
{
    /// <summary>How much higher the room is than in the lobby, to make space for the player's buttons.</summary>
    public const float Rise = 240;

    /// <summary>Width of the seats at an upright table, with their names.</summary>
    const float Width = 1080;

    /// <summary>Minimum width and height for a lying table and the panels beside it. It needs less height than an upright one, so all are larger.</summary>
    static readonly Vector2 leastLying = new(1920, 1200);

    /// <param name="camera">Its parent is moved, so that it can be shaken at any position.</param>
    /// <param name="lying">Where a position of the world appears at a lying table.</param>
    public TablePlace(Room room, Camera camera, Func<Vector3, Vector3> lying) : base("Table place")
    {
        Anchor = Anchor.Fill;
        Components = [new Shaped(isWide =>
        {
            var (lies, least) = IsLying ? (true, leastLying) : (false, default);
            (Canvas!.Least, room.Canvas!.Least, camera.View) = (least, least, least / 100);
            (room.HasLyingTable, camera.Arrangement) = (lies, lies ? lying : null);
            var window = Canvas.Room;
            var missing = Math.Max(0, Engine.Canvas.Phone.Y - window.Y);
            // In a low window, the wall behind the far seats is cut off.
            var up = isWide ? 115 : Math.Min(180, missing * .375f);
            // The panels beside the table are measured in the units of other canvases.
            var right = isWide ? Frame.Side * window.Y / Screen.Least.Y : 0;
            var left = Math.Clamp(window.X - (lies ? leastLying.X : Width) - right, 0, right);
            Inset = new(left, -up, right, up);
            room.Inset = new(left - right, -missing / 2 - up - Rise, 0, -missing / 2 + up + Rise);
            camera.Parent!.Position = new((right - left) / 200, -up / 100, 0);
        })];
    }

    /// <summary>Whether the window is wide enough for a table whose long sides are in front and behind.</summary>
    public static bool IsLying => Screen.Size.X >= 1.5f * Screen.Size.Y;

    /// <summary>The part of the window where no panels lie over the table, from the table's middle.</summary>
    public static Rect Free(Widget table)
    {
        var (all, room) = (table.OnCanvas, table.Canvas!.Room);
        var free = Screen.IsWide ? new(0, 0, all.Right, room.Y) : new Rect(0, StatusBar.Height, room.X, room.Y - StatusBar.Height - Rise);
        return free.Shift(-all.Centre);
    }

    static Screen Screen => GameProcess.Current.The<Screen>();
}
