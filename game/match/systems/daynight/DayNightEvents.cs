namespace Tarnwick.Match.Systems;

public sealed record GoNightSuccessEvent(int NightCount, bool ActiveActions) : IMasterWorkerArgs;
public sealed record GoDaySuccessEvent(int NightCount) : IMasterWorkerArgs;
public sealed record NightTimerChangesEvent(float Timer) : IMasterWorkerArgs;

/// <summary>The night's time has run out; it stays night until somebody asks for the day.</summary>
public sealed record OnEndNightEvent : IMasterWorkerArgs;
