using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public sealed class LimitTests
{
    static Date Now => Date.Read("2026-01-10 12:00:00");

    static ReportJobInfo Part(int id, int minutes, string impact = "Temporary", string status = "IsActive", string reason = "") =>
        new(id, 0, 0, reason, 1, "limit", impact, status, minutes, default, default);

    static LimitConditionInfo Told(string name, int current, int target, string since = "2026-01-10 12:00:00") =>
        new(1, name, current, target, Date.Read(since));

    [Fact]
    public void PunishmentsAreServedOneAfterAnother() => new GameProcess("phone").Do(() =>
    {
        var limit = new LimitJob("limit");
        Assert.True(limit.AddLimitReportJob(Part(1, 30, reason: "a")));
        Assert.True(limit.AddLimitReportJob(Part(2, 60, reason: "b")));
        Assert.False(limit.AddLimitReportJob(Part(2, 60)));
        limit.AddLimitReportJob(Part(3, 60, status: "Cancelled", reason: "c"));
        Assert.Equal(("1:30:0", "a b"), (limit.RemainingTime.TimePart, string.Join(' ', limit.Reasons)));
        for (var second = 0; second < 1800; second++) limit.CountDown();
        Assert.Equal(("1:0:0", "b", false), (limit.RemainingTime.TimePart, string.Join(' ', limit.Reasons), limit.Ended));
        for (var second = 0; second < 3600; second++) limit.CountDown();
        Assert.True(limit.Ended);
        limit.AddLimitReportJob(Part(4, 0, "Forever"));
        Assert.Equal(("Permanent", false), (limit.ImpactType, limit.Ended));
    });

    [Fact]
    public void APunishmentsTimePassesWhileItIsShown()
    {
        var (process, clock) = (new GameProcess("phone"), new HandClock());
        clock.Add(process);
        TimeLimitCondition? condition = null;
        process.Do(() =>
        {
            condition = new(Told("Time", 0, 1), "", Now);
            condition.Merge(new TimeLimitCondition(Told("Time", 0, 3, "2026-01-10 11:00:00"), "", Now));
        });
        string Left()
        {
            var left = "";
            process.Do(() => left = $"{condition!.RemainingTime.TimePart} {condition.Share:0.00} {condition.Completed}");
            return left;
        }
        Assert.Equal("3:0:0 0.75 False", Left());
        clock.Run(3600);
        Assert.Equal("2:0:0 0.50 False", Left());
        clock.Run(7201);
        Assert.Equal("0:0:0 0.00 True", Left());
    }

    [Fact]
    public void ConditionsOfSeveralReportsAreAdded() => new GameProcess("phone").Do(() =>
    {
        var limit = new LimitsData(0, "Play", LimitsData.Temporary);
        Assert.True(limit.Finished);
        limit = new(0, "Play", LimitsData.Temporary);
        foreach (var hours in (int[])[24, 48]) limit.AddCondition(new TimeLimitCondition(Told("Time", 0, hours), "", Now));
        limit.AddCondition(new TimeLimitCondition(Told("Time", 0, 24, "2026-01-09 06:00:00"), "", Now));
        limit.AddCondition(new CountLimitCondition(Told("Win Normal Match", 2, 5), ""));
        Assert.True(limit.AddCondition(new CountLimitCondition(Told("Win Normal Match", 4, 6), "")));
        Assert.Equal("0/0/3 0:0:0 2/7", string.Join(' ', limit.Conditions.Select(static condition => condition.GetContent())));
        Assert.False(limit.Finished);
        Assert.False(new LimitsData(0, "Play", LimitsData.Forever).Finished);
        Assert.Equal("5/5", new CountLimitCondition(Told("Win Normal Match", 6, 5), "").GetContent());
    });
}
