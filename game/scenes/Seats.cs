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
        Group("Center", Vector3.Zero),
        // Moderators are there, but out of the picture.
        Group("WatchMan", new Vector3(0, 100, 0)),
    ];

    /// <summary>From the right hand of whoever looks on, round the table, to his left; evenly spread, his own place left free.</summary>
    static Vector3 Around(int players, int seat)
    {
        var angle = MathF.PI * (1 - (2 * seat + 1f) / players);
        return new(MathF.Round(4.15f * MathF.Sin(angle), 2), MathF.Round(6.1f * MathF.Cos(angle) - 1.3f, 2), 0);
    }

    static SpawnGroup Group(string tag, params Vector3[] places) =>
        new(tag, [.. places.Select(place => new SpawnPoint("", new SceneObject(tag) { Position = place }))]);
}
