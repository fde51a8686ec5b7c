namespace Tarnwick.Look;

/// <summary>Styles of all controls. A phone gives <see cref="Theme"/> to its process, so scenes name only exceptions.</summary>
public static class Controls
{
    static readonly TextStyle text = Styles.Body;

    static readonly PanelStyle field = new()
    {
        Fill = Palette.SurfaceSunken, Border = new(Palette.Border), Radius = 28, Padding = new(36, 24),
    };

    public static readonly Theme Theme = new()
    {
        Ink = Palette.Cream,
        Accent = Palette.Turquoise,
        OnAccent = Palette.Indigo,
        Surface = Palette.Surface,
        TextSize = text.Size,
        Pressed = new VellSoundPlayer(EnumSoundSourceType.Fx, new("Press"), createInstance: true).Play,
        Button = Buttons.Primary,
        Toggle = new()
        {
            On = Palette.Turquoise, Off = Palette.Border, Knob = Palette.Cream, CheckMark = Palette.Indigo, Text = text, Padding = new(0, 11),
        },
        Slider = new() { Full = Palette.Turquoise, Empty = Palette.SurfaceSunken, Knob = Palette.Cream },
        DropDown = new()
        {
            Fill = field.Fill,
            Border = field.Border,
            Radius = field.Radius,
            Padding = field.Padding,
            Text = text,
            List = new()
            {
                Fill = Palette.SurfaceRaised, Border = new(Palette.Border), Radius = 32, Padding = new(12), Shadow = new(Palette.Shade, 60, 20),
            },
            Option = new() { Radius = 22, Padding = new(24, 22), Text = text },
            Chosen = new()
            {
                Fill = Palette.Turquoise.Fade(.25f), Radius = 22, Padding = new(24, 22), Text = text with { Weight = 700, Colour = Palette.TurquoiseLight },
            },
        },
        TextInput = new()
        {
            Fill = field.Fill,
            Border = field.Border,
            Radius = field.Radius,
            Padding = field.Padding,
            Focus = new(Palette.Saffron, 4),
            Text = text,
            Caret = Palette.SaffronLight,
            Selection = Palette.TurquoiseDeep.Fade(.8f),
        },
    };
}
