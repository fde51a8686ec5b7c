namespace Tarnwick.Look;

/// <summary>The colours that players' names have by the years that they have been here.</summary>
public static class NameColours
{
    static readonly Colour[] byYear =
    [
        Palette.Cream, Palette.TurquoiseLight, Palette.SaffronLight, Colour.Of(0xF7B7A3), Colour.Of(0xB9E58C), Colour.Of(0x9CC8FF),
        Colour.Of(0xD9B3FF), Colour.Of(0xFF9FC4), Colour.Of(0xFFE66B), Colour.Of(0x8DF0FF), Colour.Of(0xFFC24D),
    ];

    /// <summary>Cream for whoever tells no year; a year that isn't known stands out.</summary>
    public static Colour Of(CustomDynamicDataHandler player) =>
        player.GetValue(PublicDataKeys.DisplayNameColor, out var year) ? Of(year.intValue) : Palette.Cream;

    public static Colour Of(int year) => year >= 0 && year < byYear.Length ? byYear[year] : Palette.PomegranateLight;
}
