using System.Globalization;

namespace Tarnwick.Backend;

/// <summary>
/// A moment or a time span in the backend's format. Moments follow the calendar; in a span's total a year has 360 days and a month 30. It is immutable: to
/// count down, keep the result of <see cref="CountDown"/>.
/// </summary>
public readonly struct Date : IComparable<Date>
{
    readonly DateTime? moment;
    readonly double madeAt = GameProcess.Current.Time;

    public Date(int year, int month, int day, int hour, int minute, int second)
    {
        Year = year;
        Month = month;
        Day = day;
        Hour = hour;
        Minute = minute;
        Second = second;
        TotalSeconds = ((year * 360L + month * 30 + day) * 24 + hour) * 3600 + minute * 60 + second;
    }

    public Date(int hours) : this(hours / 8640, hours / 720 % 12, hours / 24 % 30, hours % 24, 0, 0) { }

    Date(DateTime moment) : this(moment.Year, moment.Month, moment.Day, moment.Hour, moment.Minute, moment.Second) => this.moment = moment;

    /// <summary>Reads a moment such as "2024-03-01 10:00:00", or a span such as "30:05:09". Any other text gives an empty value, and is logged.</summary>
    public static Date Read(string text)
    {
        if (DateTime.TryParseExact(text, "yyyy-M-d H:m:s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var moment)) return new(moment);
        if (text.Split(':') is [var hours, var minutes, var seconds]
            && Whole(hours, out var hour) && Whole(minutes, out var minute) && Whole(seconds, out var second))
        {
            var whole = new Date(hour);
            return new(whole.Year, whole.Month, whole.Day, whole.Hour, minute, second);
        }
        if (text.Length > 0) GameProcess.Current.Log.Error("Date", $"\"{text}\" is no time.");
        return default;

        static bool Whole(string part, out int number) => int.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
    }

    /// <summary>"M" by default. With any other value, months have the lengths of the Persian year, and only "S" respects leap years.</summary>
    internal string? Calendar { get; init; }

    public int Year { get; }
    public int Month { get; }
    public int Day { get; }
    public int Hour { get; }
    public int Minute { get; }
    public int Second { get; }

    /// <summary>Seconds of the whole span when it was read; counting down doesn't change them.</summary>
    public long TotalSeconds { get; private init; }

    public int TotalDays => Day + 365 * Math.Max(0, Year) + 30 * Math.Max(0, Month);
    public string TimePart => string.Create(CultureInfo.InvariantCulture, $"{Hour}:{Minute}:{Second}");
    public string DatePart => string.Create(CultureInfo.InvariantCulture, $"{Year}/{Month}/{Day}");
    public string TotalTimePart =>
        string.Create(CultureInfo.InvariantCulture, $"{((Year * 12 + Month) * 30 + Day) * 24 + Hour}:{Minute}:{Second}");

    public override string ToString() => $"{DatePart} {TimePart}";

    /// <summary>Whether a span has run out.</summary>
    public bool IsNegative => CompareTo(default) <= 0;

    /// <summary>Whether the span has run out since it was read.</summary>
    public bool LessThanAppRunTime => GameProcess.Current.Time - madeAt > TotalSeconds;

    /// <summary>Remaining time of the span.</summary>
    public Date CurrentRemaining()
    {
        var left = TotalSeconds - (long)(GameProcess.Current.Time - madeAt);
        var days = (int)(left / 86400);
        return new(days / 360, days / 30 % 12, days % 30, (int)(left / 3600 % 24), (int)(left / 60 % 60), (int)(left % 60));
    }

    /// <summary>The span less one second.</summary>
    public Date CountDown() => Span(this, Year, Month, Day, Hour, Minute, Second - 1) with { TotalSeconds = TotalSeconds };

    public Date AddHour(int hours) =>
        moment is { } from ? new(from.AddHours(hours)) : Span(this, Year, Month, Day, Hour + hours, Minute, Second);

    public static Date operator +(Date a, Date b) =>
        Span(a, a.Year + b.Year, a.Month + b.Month, a.Day + b.Day, a.Hour + b.Hour, a.Minute + b.Minute, a.Second + b.Second);

    public static Date operator -(Date a, Date b)
    {
        var span = Span(a, a.Year - b.Year, a.Month - b.Month, a.Day - b.Day, a.Hour - b.Hour, a.Minute - b.Minute, a.Second - b.Second);
        // Months differ in length, so the exact total comes from the calendar.
        return a.moment is { } to && b.moment is { } from ? span with { TotalSeconds = (long)(to - from).TotalSeconds } : span;
    }

    public int CompareTo(Date other) =>
        (Year, Month, Day, Hour, Minute, Second).CompareTo((other.Year, other.Month, other.Day, other.Hour, other.Minute, other.Second));

    public static bool operator >(Date a, Date b) => a.CompareTo(b) > 0;
    public static bool operator <(Date a, Date b) => a.CompareTo(b) < 0;
    public static bool operator >=(Date a, Date b) => a.CompareTo(b) >= 0;
    public static bool operator <=(Date a, Date b) => a.CompareTo(b) <= 0;

    /// <summary>Brings the parts of a span into their ranges. Missing days are borrowed from the previous months.</summary>
    static Date Span(Date from, int year, int month, int day, int hour, int minute, int second)
    {
        Carry(ref second, ref minute, 60);
        Carry(ref minute, ref hour, 60);
        Carry(ref hour, ref day, 24);
        while (day > DaysIn(year, month, from.Calendar)) day -= DaysIn(year, month++, from.Calendar);
        for (var before = from.Month - 1; day < 0; before--, month--) day += DaysIn(year, before, from.Calendar);
        // Twelve months aren't turned into a year.
        var years = month > 0 ? (month - 1) / 12 : (month - 11) / 12;
        return new(year + years, month - years * 12, day, hour, minute, second) { Calendar = from.Calendar };
    }

    static void Carry(ref int part, ref int next, int size)
    {
        var whole = (int)Math.Floor(part / (double)size);
        part -= whole * size;
        next += whole;
    }

    static int DaysIn(int year, int month, string? calendar)
    {
        var isLeap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
        month = ((month - 1) % 12 + 12) % 12 + 1;
        return calendar is null or "M" ? DateTime.DaysInMonth(isLeap ? 4 : 1, month)
            : month <= 6 ? 31
            : month < 12 || calendar == "S" && isLeap ? 30
            : 29;
    }
}
