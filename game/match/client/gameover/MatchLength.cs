namespace Tarnwick.Match.Client;

/// <summary>How long a match took, as players say it: minutes and seconds would read like an hour of the day.</summary>
public static class MatchLength
{
    /// <param name="nights">0 where it ended before the first one.</param>
    public static string Text(int nights, double seconds)
    {
        var minutes = seconds < 60 ? "کم‌تر از یک دقیقه" : $"{(int)(seconds / 60)} دقیقه";
        return nights > 0 ? $"{nights} شب، {minutes}" : minutes;
    }
}
