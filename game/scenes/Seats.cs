using System.Globalization;
using System.Numerics;

namespace Tarnwick.Scenes;

/// <summary>Positions of the seats. The table's middle is the middle of the world.</summary>
static class Seats
{
    const int MostPlayers = 12;

    public static SpawnGroup[] Groups() =>
    [
        .. Enumerable.Range(1, MostPlayers).Select(static players => Group(
            string.Create(CultureInfo.InvariantCulture, $"Players_{players}"),
            [.. Enumerable.Range(0, players).Select(seat => Around(players, seat))])),
        Group("Players", [.. Enumerable.Range(0, MostPlayers).Select(static seat => Around(MostPlayers, seat))]),
        // Where a speaker steps forward, between the countdown and the players across the table.
        Group("Center", new Vector3(0, 1.9f, 0)),
        // Moderators exist in the scene, but outside of the picture.
        Group("WatchMan", new Vector3(0, 100, 0)),
    ];

    /// <summary>Positions from the viewer's right hand around the table to his left, evenly spaced. His own place stays free.</summary>
    static Vector3 Around(int players, int seat)
    {
        // Half of the way around: along the near side, up the right side, and along the far side to its middle.
        const float near = -7, side = 3.95f, length = 11.4f, half = 2 * side + length;
        var way = (2 * seat + 1f) / players * half;
        var (along, right) = way <= half ? (way, 1) : (2 * half - way, -1);
        var across = MathF.Min(along, half - along);
        // Seats at the ends of the table move together, to keep a distance from those at the corners.
        return new(right * (across < side ? .85f * across : side), near + Math.Clamp(along - side, 0, length), 0);
    }

    static SpawnGroup Group(string tag, params Vector3[] places) =>
        new(tag, [.. places.Select(place => new SpawnPoint("", new SceneObject(tag) { Position = place }))]);
}
