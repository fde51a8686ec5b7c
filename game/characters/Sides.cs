namespace Tarnwick.Characters;

/// <summary>Colours and names of the teams.</summary>
public static class Sides
{
    public static Colour ColourOf(TeamNames team) => team switch
    {
        TeamNames.Citizen => Palette.City,
        TeamNames.Mafia => Palette.Mafia,
        TeamNames.Independent => Palette.Independent,
        _ => Palette.Border,
    };

    /// <summary>For texts about a team.</summary>
    public static Colour TextOf(TeamNames team) => team switch
    {
        TeamNames.Citizen => Palette.TurquoiseLight,
        TeamNames.Mafia => Palette.PomegranateLight,
        TeamNames.Independent => Palette.SaffronLight,
        _ => Palette.Cream,
    };

    public static string EmblemOf(TeamNames team) => team switch
    {
        TeamNames.Citizen => "ui/emblem-city",
        TeamNames.Mafia => "ui/emblem-mafia",
        TeamNames.Independent => "ui/emblem-independent",
        _ => "ui/emblem",
    };

    /// <summary>Name for a member of the team.</summary>
    public static string MemberOf(TeamNames team) => team switch
    {
        TeamNames.Citizen => "تو شهروندی",
        TeamNames.Mafia => "تو مافیایی",
        TeamNames.Independent => "تو تنها بازی می‌کنی",
        _ => "تو ناظر بازی هستی",
    };
}
