namespace Tarnwick.Match.Client;

/// <summary>The length of a match in words, because digits would look like a time of day.</summary>
public static class MatchLength
{
    /// <param name="nights">0 if the match ended before the first night.</param>
    public static string Text(int nights, double seconds)
    {
        var minutes = seconds < 60 ? "کمتر از یک دقیقه" : $"{(int)(seconds / 60)} دقیقه";
        return nights > 0 ? $"{nights} شب، {minutes}" : minutes;
    }
}
