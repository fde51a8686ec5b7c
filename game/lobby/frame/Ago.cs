using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Times in the past as players read them.</summary>
public static class Ago
{
    static readonly PersianCalendar calendar = new();
    static readonly string[] months = ["فروردین", "اردیبهشت", "خرداد", "تیر", "مرداد", "شهریور", "مهر", "آبان", "آذر", "دی", "بهمن", "اسفند"];

    /// <summary>Day and time from the backend's text; empty if it has none.</summary>
    public static string On(string told) => DateTime.TryParse(told, CultureInfo.InvariantCulture, out var day)
        ? string.Create(CultureInfo.InvariantCulture, $"{calendar.GetDayOfMonth(day)} {months[calendar.GetMonth(day) - 1]}، {day.Hour}:{day.Minute:00}")
        : "";

    /// <summary>A date in the Persian calendar, from its numbers, beginning with the year.</summary>
    public static string Day(string told) =>
        told.Split('/') is [var year, var month, var day] && month.ToInt() is > 0 and <= 12 and var number ? $"{day} {months[number - 1]} {year}" : told;

    /// <param name="at">By the process's clock, because phones' clocks differ from the services'.</param>
    public static string Text(double at) => Math.Max(0, GameProcess.Current.Time - at) switch
    {
        < 60 => "همین حالا",
        < 3600 and var seconds => $"{(int)(seconds / 60)} دقیقه پیش",
        < 86400 and var seconds => $"{(int)(seconds / 3600)} ساعت پیش",
        < 2 * 86400 => "دیروز",
        var seconds => $"{(int)(seconds / 86400)} روز پیش",
    };
}
