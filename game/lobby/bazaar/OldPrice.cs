using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>An earlier price, struck through, so that nobody takes it for a second one.</summary>
sealed class OldPrice : Label
{
    public OldPrice(long price) : base(Money.Number(price)) => Style = Styles.Small with { Size = 28 };

    protected override void Paint(Painter painter, Vector2 size)
    {
        base.Paint(painter, size);
        painter.Box(new(-4, size.Y / 2, size.X + 8, 3), Palette.CreamMuted);
    }
}
