using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>A place for buffs beside a player's figure; each figure has three.</summary>
public readonly record struct BuffHolderInfo(int EntityId, string Point, BuffHolder Holder);

/// <summary>Shows a player's buffs: above his head with his other marks, or on one side.</summary>
public sealed class BuffHolder : Row
{
    public static readonly string[] Points = ["Primary", "Secondary", "Trinity"];

    readonly SeatView seat;
    readonly bool isAway;

    public BuffHolder(string point, SeatView seat) : base(point)
    {
        this.seat = seat;
        Spacing = 6;
        Wraps = true;
        Along = Along.Centre;
        if (point == Points[0])
        {
            seat.Mark(this);
            return;
        }
        isAway = point == Points[1];
        Place(seat.Offset.X);
        seat.Add(this);
    }

    /// <summary>Chooses the side of the figure, which may step into the middle.</summary>
    /// <param name="x">Where the figure is, seen from the middle of the table.</param>
    public void Place(float x)
    {
        // The side away from the table may be near the edge of the screen; on the other side, the seat may have marks.
        var isRight = isAway == x > 0;
        (Anchor, Offset) = (isRight ? Anchor.BottomRight : Anchor.BottomLeft, new Vector2((isAway ? -30 : 16) * (isRight ? 1 : -1), -66));
    }

    public void Show(UiContentStatusEffect buff) => seat.Mark(buff, this);
}
