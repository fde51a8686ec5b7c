namespace Tarnwick.Look;

/// <summary>Styles of surfaces. All are dark blue, to be readable over the lit and the dark room. Ornament is only for rare ones.</summary>
public static class Panels
{
    static readonly Shadow near = new(Colour.Of(0x070814, .45f), 28, 10), far = new(Colour.Of(0x070814, .6f), 80, 24);

    /// <summary>Groups related things on a page.</summary>
    public static readonly PanelStyle Card = new()
    {
        Fill = new(Colour.Of(0x262B54), Palette.Surface),
        Border = new(Palette.Border.Fade(.7f), 2),
        Shadow = near,
        Radius = 40,
        Padding = new(40, 36),
    };

    /// <summary>A question or announcement in front of everything else.</summary>
    public static readonly PanelStyle Popup = new()
    {
        Fill = new(Palette.SurfaceRaised, Palette.Surface),
        Shadow = far,
        Radius = 36,
        Padding = new(72, 76),
        Picture = "ornament/frame",
        Fit = Fit.Slices,
        Slices = new(100),
        Tint = Palette.Brass,
    };

    /// <summary>Slides up from the lower edge of the screen. Its lower corners are hidden below that.</summary>
    static readonly PanelStyle sheet = new()
    {
        Fill = new(Palette.SurfaceRaised, Palette.Surface),
        Border = new(Palette.Brass.Fade(.6f), 3),
        Shadow = far,
        Radius = 64,
        Padding = new(48, 48, 48, 48 + 64),
    };

    static readonly PanelStyle freeSheet = sheet with { Padding = new(48) };

    /// <summary>Places a panel as a sheet: at the lower edge of an upright window, and free in the middle of a wide one.</summary>
    public static T AsSheet<T>(this T panel) where T : Panel => panel.Shaped(static (panel, isWide) => (panel.Anchor, panel.Inset, panel.Style) =
        isWide ? (Anchor.AcrossMiddle, new Edges(), freeSheet) : (Anchor.AcrossBottom, new Edges(0, 0, 0, -64), sheet));

    /// <summary>The background of a player's name at the table.</summary>
    public static readonly PanelStyle NamePlate = new()
    {
        Fill = Palette.Indigo.Fade(.82f), Border = new(Palette.Brass.Fade(.55f), 2), Radius = 99, Padding = new(24, 8),
    };

    /// <summary>A short message that disappears by itself.</summary>
    public static readonly PanelStyle Toast = new()
    {
        Fill = Palette.SurfaceRaised, Border = new(Palette.Saffron, 3), Shadow = near, Radius = 99, Padding = new(44, 26),
    };

    /// <summary>A recessed area in a card, for lists and pictures.</summary>
    public static readonly PanelStyle Well = new() { Fill = Palette.SurfaceSunken, Radius = 28, Padding = new(28, 24) };

    /// <summary>A framed word.</summary>
    public static readonly PanelStyle Chip = new() { Fill = Palette.TurquoiseDeep.Fade(.45f), Radius = 99, Padding = new(28, 12) };

    /// <summary>The head and foot of a screen, under which pages scroll away.</summary>
    public static readonly PanelStyle Bar = new()
    {
        Fill = Palette.Indigo, Picture = "ornament/girih-fine", Fit = Fit.Tile, Tint = Palette.Turquoise.Fade(.1f), Shadow = near,
    };

    /// <summary>Messages in a chat: from others, and from the player.</summary>
    public static readonly PanelStyle Speech = new() { Fill = Palette.SurfaceRaised, Radius = 36, Padding = new(32, 20) };
    public static readonly PanelStyle OwnSpeech = Speech with { Fill = Colour.Of(0x17656C) };

    /// <summary>Darkens what is behind a popup or a sheet.</summary>
    public static readonly PanelStyle Curtain = new() { Fill = Palette.Shade };
}
