namespace Tarnwick.Match.Systems;

/// <summary>Starts a countdown in place of the running one. The answer contains the event that is raised at the end of every countdown.</summary>
public readonly record struct MasterJobStartTimer(float Time, TimerTag Tag, string Text = "", bool ShowProgress = false)
    : IMasterJobArgs<MasterJobStartTimerCallback>;
public readonly record struct MasterJobStartTimerCallback(MasterWorkerEvent<TimerEndsEvent> TimerEndEvent) : IMasterJobCallback;

/// <summary>Waits between two steps of the match. If a moderator has asked for a pause, that comes first.</summary>
public readonly record struct MasterJobTakeABreath(float Time, TimerTag Tag, string Text = "", int TextColorIndex = 0, bool ShowProgress = false)
    : IMasterJobArgs;

public readonly record struct MasterJobAddTimeToTimer(float ExtraTime) : IMasterJobArgs;

/// <summary>Asks for a longer pause at the next short one.</summary>
public readonly record struct MasterJobPauseRequest(int Time) : IMasterJobArgs;

public readonly record struct MasterJobBreakTimer : IMasterJobArgs;

public readonly record struct MasterJobGetTimerDetail : IMasterJobArgs<MasterJobGetTimerDetailCallback>;
public readonly record struct MasterJobGetTimerDetailCallback(TimerTag Tag, float Timer, int PauseRemainingTime) : IMasterJobCallback;
