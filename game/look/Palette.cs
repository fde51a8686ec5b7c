namespace Tarnwick.Look;

/// <summary>The game's colours. Everything drawn by code uses them.</summary>
public static class Palette
{
    public static readonly Colour
        Indigo = Colour.Of(0x14172B),
        Turquoise = Colour.Of(0x2FB7A8), TurquoiseDeep = Colour.Of(0x1B7C82), TurquoiseLight = Colour.Of(0x7FDDD0),
        Saffron = Colour.Of(0xF2A541), SaffronDeep = Colour.Of(0xB8702A), SaffronLight = Colour.Of(0xFFD27A),
        Pomegranate = Colour.Of(0xC8354A), PomegranateDeep = Colour.Of(0x7A1F33), PomegranateLight = Colour.Of(0xF58393),
        Cream = Colour.Of(0xF5EBDD), CreamMuted = Colour.Of(0xB8B2C0);

    /// <summary>Surfaces of panels, lists and fields, from the lowest to the highest.</summary>
    public static readonly Colour
        SurfaceSunken = Colour.Of(0x0E1020), Surface = Colour.Of(0x1E2242), SurfaceRaised = Colour.Of(0x2B3058),
        Border = Colour.Of(0x434A7C), Brass = Colour.Of(0xDD9F48), Shade = Colour.Of(0x070814, .7f);

    public static readonly Colour
        Disabled = Colour.Of(0x2A2D45), OnDisabled = Colour.Of(0x8385A0),
        Success = Colour.Of(0x6FCB8B);

    /// <summary>Colours of the teams.</summary>
    public static readonly Colour City = Turquoise, Mafia = Pomegranate, Independent = Saffron;

    /// <summary>Tints for objects in the room: by day, by night near the lamp, and by night away from it.</summary>
    public static readonly Colour Daylight = Colour.White, Lamplight = Colour.Of(0xCDBBB0), Dark = Colour.Of(0x5F6496);
}
