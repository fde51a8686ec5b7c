namespace Tarnwick.Match.Systems;

public sealed record GoNightSuccessEvent(int NightCount, bool ActiveActions) : IMasterWorkerArgs;
public sealed record GoDaySuccessEvent(int NightCount) : IMasterWorkerArgs;
public sealed record NightTimerChangesEvent(float Timer) : IMasterWorkerArgs;

/// <summary>The night's time is over, but it stays night until the day is asked for.</summary>
public sealed record OnEndNightEvent : IMasterWorkerArgs;
