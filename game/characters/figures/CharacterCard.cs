using System.Numerics;

namespace Tarnwick.Characters;

/// <summary>The look of a role card: the icon on the colour of its team, in a golden frame.</summary>
public static class CharacterCard
{
    /// <summary>Indexed by team.</summary>
    static readonly Colour[] sides = [Palette.Border, Palette.City, Palette.Mafia, Palette.Independent, Palette.CreamMuted];

    public static readonly Vector2 Size = new(300, 433);

    public static Template<UiContentCharacter> Create() => new("Role card", static () =>
    {
        Widget[] faces = [.. sides.Select(static side => new Image("ui/card-face") { Anchor = Anchor.Fill, Tint = side })];
        var icon = new Image { Size = new(200), Offset = new(0, -40) };
        var name = new Label
        {
            Anchor = Anchor.AcrossBottom, Inset = new(34, 0, 34, 40), Style = Styles.NamePlate, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 22,
        };
        var light = new Panel { Anchor = Anchor.Fill, Style = new() { Radius = 40, Shadow = new(Palette.SaffronLight, 60) } };
        var count = new Label { Style = Styles.NamePlate with { Colour = Palette.Indigo } };
        var countBack = new Panel
        {
            Anchor = Anchor.TopRight, Offset = new(8, -8), Size = new(72), Children = [count],
            Style = new() { Fill = Palette.Saffron, Radius = 99 },
        };
        return new Panel("Role card")
        {
            Size = Size,
            TouchPasses = false,
            Children = [light, .. faces, icon, new Image("ui/card-frame") { Anchor = Anchor.Fill }, name, countBack],
            Components =
            [
                new UiContentCharacter
                {
                    imageBackground = faces, imageIcon = icon, textCharacterName = name, imageHighlight = light,
                    textCount = count, backTextCount = countBack,
                },
            ],
        };
    });
}
