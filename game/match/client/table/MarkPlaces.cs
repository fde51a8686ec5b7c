using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Finds a place near each player's head for his marks, where they cover nothing and can't be taken for somebody else's.</summary>
static class MarkPlaces
{
    /// <summary>Room for a gesture and an icon.</summary>
    static readonly Vector2 largest = new(230, 150);

    /// <summary>Width at which marks can still be read, and that of the smallest place.</summary>
    const float Readable = 130, Smallest = 100;

    /// <summary>Ways from a head to the middles of the places that are tried, the shortest first.</summary>
    static readonly Vector2[] ways =
    [
        .. from x in Enumerable.Range(-10, 21)
           from y in Enumerable.Range(-10, 21)
           let way = 20 * new Vector2(x, y)
           orderby way.Length()
           select way,
    ];

    /// <param name="others">What else mustn't be covered.</param>
    /// <param name="window">Where the table can be seen.</param>
    public static Rect[] Find((Rect Head, Rect Name)[] players, Rect[] others, Rect window)
    {
        Rect[] kept = [.. players.SelectMany(static player => new[] { player.Head, player.Name }), .. others];
        var places = new Rect[players.Length];
        // Players whose marks would cover something look for a smaller place in the next round. If it can't be read, only those who would cover much do.
        for (var size = largest; size.X > Smallest; size *= .85f)
            for (var i = 0; i < places.Length; i++)
                if (places[i] == default || Covered(places[i]) > (size.X > Readable ? 0 : places[i].Width * places[i].Height / 4))
                {
                    places[i] = default;
                    places[i] = Best(players[i].Head, size);
                }
        return places;

        Rect Best(Rect head, Vector2 size)
        {
            var (best, least) = (new Rect(head.Centre, size), float.PositiveInfinity);
            foreach (var way in ways)
            {
                var place = new Rect(head.Centre + way - size / 2, size);
                if (!IsHis(place, head)) continue;
                var covered = Covered(place);
                if (covered < least) (best, least) = (place, covered);
                if (covered == 0) break;
            }
            return best;
        }

        bool IsHis(Rect place, Rect head)
        {
            // All others must be clearly farther away.
            var least = 1.5f * Gap(place, head) + 30;
            foreach (var other in players)
                if (other.Head != head && (Gap(place, other.Head) < least || Gap(place, other.Name) < least)) return false;
            return true;
        }

        float Covered(Rect place)
        {
            var sum = place.Width * place.Height - Common(place, window);
            foreach (var other in kept) sum += Common(place, other);
            foreach (var other in places)
                if (other != place) sum += Common(place, other);
            return MathF.Round(sum);
        }
    }

    /// <summary>The distance between two rectangles.</summary>
    static float Gap(Rect one, Rect other) =>
        Vector2.Max(Vector2.Zero, Vector2.Max(one.At - other.At - other.Size, other.At - one.At - one.Size)).Length();

    /// <summary>The area that two rectangles share.</summary>
    static float Common(Rect one, Rect other) =>
        Math.Max(0, Math.Min(one.Right, other.Right) - Math.Max(one.X, other.X)) * Math.Max(0, Math.Min(one.Bottom, other.Bottom) - Math.Max(one.Y, other.Y));
}
