namespace Tarnwick.Lobby;

/// <summary>Remaining times as players read them.</summary>
static class TimeLeft
{
    public static string Clock(Date left) => $"{left.TotalDays * 24 + left.Hour}:{left.Minute:00}:{left.Second:00}";

    /// <summary>Rounded to days; the last day is shown as a clock.</summary>
    public static string Text(Date left) => left.TotalDays > 0 ? $"{left.TotalDays + (left.Hour >= 12 ? 1 : 0)} روز" : Clock(left);
}
