namespace Tarnwick.Look;

/// <summary>Text styles, with sizes for a canvas 1080 units wide. For another colour write <c>Styles.Body with { Colour = … }</c>.</summary>
public static class Styles
{
    public static readonly TextStyle
        Title = new(72, 900, Palette.SaffronLight),
        Heading = new(52, 700, Palette.Cream),
        Body = new(42, 400, Palette.Cream),
        Caption = new(34, 700, Palette.Saffron),
        Small = new(34, 500, Palette.CreamMuted),
        Counter = new(96, 900, Palette.Cream),
        Button = new(44, 700, Palette.Indigo),
        NamePlate = new(34, 700, Palette.Cream);
}
