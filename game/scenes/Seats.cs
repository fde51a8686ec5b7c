using System.Globalization;
using System.Numerics;

namespace Tarnwick.Scenes;

/// <summary>Positions of the seats. The table's middle is the middle of the world.</summary>
static class Seats
{
    const int MostPlayers = 12;

    /// <summary>The seats surround a rectangle. This is its near side, half its width, and its length.</summary>
    const float Near = -7, Side = 3.95f, Length = 11.4f;

    /// <summary>Where a speaker steps forward, between the countdown and the players across the table.</summary>
    static readonly Vector3 middle = new(0, 1.9f, 0);

    public static SpawnGroup[] Groups() =>
    [
        .. Enumerable.Range(1, MostPlayers).Select(static players => Group(
            string.Create(CultureInfo.InvariantCulture, $"Players_{players}"),
            [.. Enumerable.Range(0, players).Select(seat => Around(players, seat))])),
        Group("Players", [.. Enumerable.Range(0, MostPlayers).Select(static seat => Around(MostPlayers, seat))]),
        Group("Center", middle),
        // Moderators exist in the scene, but outside of the picture.
        Group("WatchMan", new Vector3(0, 100, 0)),
    ];

    /// <summary>Positions from the viewer's right hand around the table to his left, evenly spaced. His own place stays free.</summary>
    static Vector3 Around(int players, int seat)
    {
        // Half of the way around: along the near side, up the right side, and along the far side to its middle.
        const float half = 2 * Side + Length;
        var way = (2 * seat + 1f) / players * half;
        var (along, right) = way <= half ? (way, 1) : (2 * half - way, -1);
        var across = MathF.Min(along, half - along);
        // Seats at the ends of the table move together, to keep a distance from those at the corners.
        return new(right * (across < Side ? .85f * across : Side), Near + Math.Clamp(along - Side, 0, Length), 0);
    }

    /// <summary>
    /// Where a position of the world appears if the players sit around a lying table. The ways from the seats to the middle stay straight, and end beside
    /// the countdown.
    /// </summary>
    public static Vector3 Lying(Vector3 place)
    {
        Vector3 besideCountdown = new(1.65f, -1.3f, 0), way = place - middle;
        // 0 in the middle, 1 at the seats.
        var share = MathF.Max(MathF.Abs(way.X) / Side, MathF.Max(way.Y / (Near + Length - middle.Y), way.Y / (Near - middle.Y)));
        return share > 0 ? Vector3.Lerp(besideCountdown, LyingSeat(middle + way / share), share) : besideCountdown;
    }

    /// <summary>The place at a lying table for a seat at the upright one. Everybody stays on his side.</summary>
    static Vector3 LyingSeat(Vector3 seat)
    {
        // From -1 to 1.
        var (across, along) = (seat.X / Side, 2 * (seat.Y - Near) / Length - 1);
        // The short sides curve outwards, to keep the names there clear of the next head.
        return new(across * MathF.Min(5.5f, 6.1f - 2.2f * MathF.Abs(along)), 4 * Math.Clamp(1.18f * along, -1, 1) - 1.15f, 0);
    }

    static SpawnGroup Group(string tag, params Vector3[] places) =>
        new(tag, [.. places.Select(place => new SpawnPoint("", new SceneObject(tag) { Position = place }))]);
}
