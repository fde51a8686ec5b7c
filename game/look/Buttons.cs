namespace Tarnwick.Look;

/// <summary>Button styles. A screen has only one primary button, for its main purpose.</summary>
public static class Buttons
{
    public static readonly ButtonStyle Primary = Key(Palette.SaffronLight, Palette.Saffron, Palette.SaffronDeep, Palette.Indigo) with { IsMain = true };

    /// <summary>For a main purpose that costs the player something or can't be taken back. Enter doesn't press it.</summary>
    public static readonly ButtonStyle ByHand = Primary with { IsMain = false };

    public static readonly ButtonStyle Second = Key(Colour.Of(0x4CCABA), Palette.Turquoise, Palette.TurquoiseDeep, Palette.Indigo);

    public static readonly ButtonStyle Danger = Key(Colour.Of(0xDB4A5E), Palette.Pomegranate, Palette.PomegranateDeep, Palette.Cream);

    /// <summary>For secondary actions, such as going back.</summary>
    public static readonly ButtonStyle Quiet = Key(Palette.SurfaceRaised, Palette.Surface, Palette.SurfaceSunken, Palette.Cream) with
    {
        Border = new(Palette.Border),
    };

    /// <summary>An icon or a word without a surface of its own.</summary>
    public static readonly ButtonStyle Bare = new()
    {
        Radius = 28, Padding = new(28, 22), Text = Styles.Button with { Colour = Palette.TurquoiseLight }, Icon = Palette.TurquoiseLight,
    };

    /// <summary>For the corner of a screen.</summary>
    public static readonly ButtonStyle Corner = Bare with { Padding = new(10, 0), IconSize = 60 };

    /// <summary>For the tabs at the foot of a screen, with the icon above the name.</summary>
    public static readonly ButtonStyle Tab = new()
    {
        Radius = 28, Padding = new(8, 14), Text = new(30, 500, Palette.CreamMuted), Icon = Palette.CreamMuted, IconSize = 60,
    };

    /// <summary>The selected tab.</summary>
    public static readonly ButtonStyle ChosenTab = Tab with
    {
        Fill = Palette.Saffron.Fade(.14f),
        Text = Tab.Text with { Weight = 700, Colour = Palette.SaffronLight },
        Icon = Palette.SaffronLight,
    };

    /// <summary>Round, for an icon alone.</summary>
    public static readonly ButtonStyle Round = Quiet with { Radius = 99, Padding = new(24), IconSize = 56 };

    /// <summary>Sends the text beside it.</summary>
    public static readonly ButtonStyle Send = Second with { Radius = 99, Padding = new(24), IconSize = 56 };

    /// <summary>A thick button that sinks when pressed.</summary>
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
