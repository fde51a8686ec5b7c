using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The day's last chance to fire a gun. A player who is hit speaks his last words before it ends.</summary>
public sealed class TimeForUsingGuns : MatchState
{
    [Range(Least, Most)] public required float time { get; init; }

    bool isDone;

    public override Task Init()
    {
        isDone = false;
        return base.Init();
    }

    /// <summary>Ends the state at once, without the last words of players who were hit.</summary>
    public Task Done()
    {
        isDone = true;
        return DoJob(new MasterJobStartTimer(0, TimerTag.Turn));
    }

    public override async Task Start()
    {
        if ((await DoJob(new MasterJobGetDayNumber())).DayNumber == 1) return;
        await DoJob(new MasterJobHighlightAction(ActionsData.CITITZEN_FAKEGUNSHOT_ACTION_NAME));
        await DoJob(new MasterJobHighlightAction(ActionsData.CITITZEN_REALGUNSHOT_ACTION_NAME));
        await Countdown(time);
        if (!isDone) await DoJob(new MasterJobCheckInterruptList());
    }
}

/// <summary>Carries out the chosen actions of one pass.</summary>
public sealed class ExecuteActionInOrder : MatchState
{
    public int order { get; init; } = -1;

    public override Task Start() => DoJob(new MasterJobExecuteActionsInOrder(order));
}
