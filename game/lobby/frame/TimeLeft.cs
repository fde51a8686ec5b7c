namespace Tarnwick.Lobby;

/// <summary>How players read a span of time that runs out.</summary>
static class TimeLeft
{
    public static string Clock(Date left) => $"{left.Hour}:{left.Minute:00}:{left.Second:00}";

    public static string Text(Date left) => left.TotalDays > 0 ? $"{left.TotalDays} روز و {Clock(left)}" : Clock(left);
}
