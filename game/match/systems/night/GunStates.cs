using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The last chance of the day to fire a gun. Whoever is hit has his last word before it ends.</summary>
public sealed class TimeForUsingGuns : MatchState
{
    [Range(Least, Most)] public required float time { get; init; }

    bool isDone;

    public override Task Init()
    {
        isDone = false;
        return base.Init();
    }

    /// <summary>Ends it at once. Whoever waits to speak out of turn isn't heard before.</summary>
    public Task Done()
    {
        isDone = true;
        return DoJob(new MasterJobStartTimer(0, TimerTag.Turn));
    }

    public override async Task Start()
    {
        if ((await DoJob(new MasterJobGetDayNumber())).DayNumber == 1) return;
        await DoJob(new MasterJobHighlightAction("Cititzen Fake Gun Shot"));
        await DoJob(new MasterJobHighlightAction("Cititzen Real Gun Shot"));
        await Countdown(time);
        if (!isDone) await DoJob(new MasterJobCheckInterruptList());
    }
}

/// <summary>Does what was chosen, of one order.</summary>
public sealed class ExecuteActionInOrder : MatchState
{
    public int order { get; init; } = -1;

    public override Task Start() => DoJob(new MasterJobExecuteActionsInOrder(order));
}
