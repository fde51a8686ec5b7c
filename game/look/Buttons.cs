namespace Tarnwick.Look;

/// <summary>The looks of buttons. A screen has one primary button, for what it is there for.</summary>
public static class Buttons
{
    public static readonly ButtonStyle Primary = Key(Palette.SaffronLight, Palette.Saffron, Palette.SaffronDeep, Palette.Indigo) with { IsMain = true };

    public static readonly ButtonStyle Second = Key(Colour.Of(0x4CCABA), Palette.Turquoise, Palette.TurquoiseDeep, Palette.Indigo);

    public static readonly ButtonStyle Danger = Key(Colour.Of(0xDB4A5E), Palette.Pomegranate, Palette.PomegranateDeep, Palette.Cream);

    /// <summary>For what may be done beside the main thing, such as going back.</summary>
    public static readonly ButtonStyle Quiet = Key(Palette.SurfaceRaised, Palette.Surface, Palette.SurfaceSunken, Palette.Cream) with
    {
        Border = new(Palette.Border),
    };

    /// <summary>An icon or a word on a surface that is pressed already enough.</summary>
    public static readonly ButtonStyle Bare = new()
    {
        Radius = 28, Padding = new(28, 22), Text = Styles.Button with { Colour = Palette.TurquoiseLight }, Icon = Palette.TurquoiseLight,
    };

    /// <summary>In the corner of the screen.</summary>
    public static readonly ButtonStyle Corner = Bare with { Padding = new(10, 0), IconSize = 60 };

    /// <summary>One of the ways at the foot of a screen, with its icon above its name.</summary>
    public static readonly ButtonStyle Tab = new()
    {
        Radius = 28, Padding = new(8, 14), Text = new(30, 500, Palette.CreamMuted), Icon = Palette.CreamMuted, IconSize = 60,
    };

    /// <summary>The way that was taken.</summary>
    public static readonly ButtonStyle ChosenTab = Tab with
    {
        Fill = Palette.Saffron.Fade(.14f), Text = Tab.Text with { Weight = 700, Colour = Palette.SaffronLight }, Icon = Palette.SaffronLight,
    };

    /// <summary>A round one for an icon alone.</summary>
    public static readonly ButtonStyle Round = Quiet with { Radius = 99, Padding = new(24), IconSize = 56 };

    /// <summary>A key that stands out from its ground and sinks when pressed.</summary>
    static ButtonStyle Key(Colour top, Colour bottom, Colour edge, Colour text) => new()
    {
        Fill = new(top, bottom),
        Edge = new(edge, 10),
        Radius = 32,
        Padding = new(44, 22),
        Text = Styles.Button with { Colour = text },
        Icon = text,
    };
}
