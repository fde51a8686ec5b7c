using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>A player's face in a round frame, with his seat number.</summary>
public sealed class PlayerFace : Panel
{
    public const float Width = 84;

    public PlayerFace(Figure? figure, int number, Colour ring)
    {
        Size = new(Width);
        if (figure is not null)
            Add(new Panel
            {
                Size = new(Width), Clips = true, Style = new() { Fill = new(Palette.TurquoiseDeep, Palette.Indigo), Border = new(ring, 4), Radius = Width / 2 },
                Children = [new FigureImage(figure) { Anchor = Anchor.TopCentre, Size = new Vector2(1.35f, 1.62f) * Width, Offset = new(0, Width * -.3f) }],
            });
        if (number > 0)
            Add(new Panel
            {
                Anchor = figure is null ? Anchor.Centre : Anchor.BottomRight, Offset = figure is null ? default : new(6, 6), Size = new(38),
                Style = new() { Fill = Palette.Indigo, Border = new(ring, 2), Radius = 99 },
                Children = [new Label($"{number}") { Style = Styles.Small with { Size = 28, Weight = 700, Colour = Palette.Cream } }],
            });
    }
}
