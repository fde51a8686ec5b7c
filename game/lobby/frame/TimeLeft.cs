namespace Tarnwick.Lobby;

/// <summary>Remaining time as players read it.</summary>
static class TimeLeft
{
    public static string Clock(Date left) => $"{left.TotalDays * 24 + left.Hour}:{left.Minute:00}:{left.Second:00}";

    /// <summary>The nearest number of days; the last one runs as a clock.</summary>
    public static string Text(Date left) => left.TotalDays > 0 ? $"{left.TotalDays + (left.Hour >= 12 ? 1 : 0)} روز" : Clock(left);
}
