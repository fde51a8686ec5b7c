namespace Tarnwick.Look;

/// <summary>Colours of players' names, by the number of years since they joined.</summary>
public static class NameColours
{
    static readonly Colour[] byYear =
    [
        Palette.Cream, Palette.TurquoiseLight, Palette.SaffronLight, Colour.Of(0xF7B7A3), Colour.Of(0xB9E58C), Colour.Of(0x9CC8FF),
        Colour.Of(0xD9B3FF), Colour.Of(0xFF9FC4), Colour.Of(0xFFE66B), Colour.Of(0x8DF0FF), Colour.Of(0xFFC24D),
    ];

    /// <summary>Cream without a year; an unknown year gets a striking colour.</summary>
    public static Colour Of(CustomDynamicDataHandler player) =>
        player.GetValue(PublicDataKeys.DisplayNameColor, out var year) ? Of(year.intValue) : Palette.Cream;

    public static Colour Of(int year) => year >= 0 && year < byYear.Length ? byYear[year] : Palette.PomegranateLight;
}
