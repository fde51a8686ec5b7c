using System.Globalization;
using System.Numerics;

namespace Tarnwick.Scenes;

/// <summary>Where everybody sits. The table stands in the middle of the world.</summary>
static class Seats
{
    const int Most = 12;

    public static SpawnGroup[] Groups() =>
    [
        .. Enumerable.Range(1, Most).Select(static players => Group(
            string.Create(CultureInfo.InvariantCulture, $"Players_{players}"),
            [.. Enumerable.Range(0, players).Select(seat => Around(players, seat))])),
        Group("Players", [.. Enumerable.Range(0, Most).Select(static seat => Around(Most, seat))]),
        // Whoever steps forward stands between the countdown and those across the table.
        Group("Center", new Vector3(0, 1.9f, 0)),
        // Moderators are there, but out of the picture.
        Group("WatchMan", new Vector3(0, 100, 0)),
    ];

    /// <summary>From the right hand of whoever looks on, round the table, to his left; evenly spread, his own place left free.</summary>
    static Vector3 Around(int players, int seat)
    {
        // Half of the way round leads along the near side, up the right side, and back along the far side.
        const float near = -7, side = 3.95f, length = 11.4f, half = 2 * side + length;
        var way = (2 * seat + 1f) / players * half;
        var (along, right) = way <= half ? (way, 1) : (2 * half - way, -1);
        var across = MathF.Min(along, half - along);
        // Neighbours at the ends move together, away from those at the corners.
        return new(right * (across < side ? .85f * across : side), near + Math.Clamp(along - side, 0, length), 0);
    }

    static SpawnGroup Group(string tag, params Vector3[] places) =>
        new(tag, [.. places.Select(place => new SpawnPoint("", new SceneObject(tag) { Position = place }))]);
}
