namespace Tarnwick.Tests.Backend;

public class DateTests
{
    readonly GameProcess process = new("phone");

    static Date At(string text) => Date.Read(text);

    [Theory]
    [InlineData("2021-12-1 16:45:00", 8, "2021/12/2 0:45:0")]
    [InlineData("2021-11-30 01:00:00", 792, "2022/1/2 1:0:0")]
    [InlineData("2021-12-15 00:00:00", 9600, "2023/1/19 0:0:0")]
    [InlineData("2022-01-01 06:00:00", -8, "2021/12/31 22:0:0")]
    public void AddingHoursCarriesOverToDaysMonthsAndYears(string moment, int hours, string expected) =>
        process.Do(() => Assert.Equal(expected, At(moment).AddHour(hours).ToString()));

    [Theory]
    [InlineData("2022-01-15 10:00:00", "2021-02-20 12:30:00", "0/10/25 21:30:0", 28416600)]
    [InlineData("2024-02-01 01:00:00", "2024-01-31 23:00:00", "0/0/0 2:0:0", 7200)]
    [InlineData("2024-03-01 10:00:00", "2024-03-01 10:00:05", "-1/11/28 23:59:55", -5)]
    public void TheTimeLeftHasCalendarPartsAndATotalInSeconds(string end, string now, string expected, long seconds) => process.Do(() =>
    {
        var left = At(end) - At(now);
        Assert.Equal((expected, seconds, seconds <= 0), (left.ToString(), left.TotalSeconds, left.IsNegative));
    });

    [Fact]
    public void ATimeSpanCountsDownSecondBySecond() => process.Do(() =>
    {
        var day = At("24:00:00");
        Assert.Equal(("0/0/0 23:59:59", "24:0:0", "30:5:9"), (day.CountDown().ToString(), day.TotalTimePart, At("30:05:09").TotalTimePart));
        Assert.True(At("0:0:1").CountDown().IsNegative);
        Assert.Equal(0, At("soon").TotalSeconds);
    });

    [Fact]
    public void TheCurrentTimeLeftCountsFromItsArrival()
    {
        var clock = new HandClock();
        clock.Add(process);
        clock.Run(100);
        Date cooldown = default;
        process.Do(() => cooldown = At("0:01:30"));
        clock.Run(60);
        process.Do(() => Assert.Equal(("0:0:30", false), (cooldown.CurrentRemaining().TimePart, cooldown.LessThanAppRunTime)));
        clock.Run(31);
        process.Do(() => Assert.True(cooldown.LessThanAppRunTime));
    }
}
