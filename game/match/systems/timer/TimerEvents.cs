namespace Tarnwick.Match.Systems;

public sealed record TimerStartEvent(float Time, TimerTag TimerTag, string Text, int TextColorIndex, bool ShowProgress) : IMasterWorkerArgs;
public sealed record TimerChangedEvent(float FullTime, float Timer, TimerTag TimerTag) : IMasterWorkerArgs;
public sealed record TimerEndsEvent(TimerTag TimerTag) : IOptionalEvent;
