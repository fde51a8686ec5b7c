using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>One of the three places by a player's figure where his buffs are shown.</summary>
public readonly record struct BuffHolderInfo(int EntityId, string Point, BuffHolder Holder);

/// <summary>Holds icons of buffs: over the player's head, where all that happens to him is told, or at one of his sides.</summary>
public sealed class BuffHolder : Row
{
    public static readonly string[] Points = ["Primary", "Secondary", "Trinity"];

    public BuffHolder(string point, SeatView seat) : base(point)
    {
        (Spacing, Wraps, Along) = (6, true, Along.Centre);
        if (point == Points[0])
        {
            seat.Mark(this);
            return;
        }
        // At the shoulder towards the table, and at the other one, which may be near the side of the screen.
        var isRight = point == Points[1] == seat.Offset.X < 0;
        (Anchor, Offset) = (isRight ? Anchor.BottomRight : Anchor.BottomLeft, new Vector2((point == Points[1] ? 16 : -30) * (isRight ? 1 : -1), -66));
        seat.Add(this);
    }
}
