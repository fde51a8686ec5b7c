namespace Tarnwick.Match.Systems;

/// <param name="IsCounted">Whether it is one of the scenario's nights, whose number everybody is told.</param>
public readonly record struct MasterJobGoNight(float Time, bool ActiveActions = true, bool IsCounted = true) : IMasterJobArgs<MasterJobGoNightCallback>;
public readonly record struct MasterJobGoNightCallback(MasterWorkerEvent<OnEndNightEvent> OnEndNightEvent) : IMasterJobCallback;

public readonly record struct MasterJobGoDay : IMasterJobArgs;

public readonly record struct MasterJobIsNight : IMasterJobArgs<MasterJobIsNightCallback>;
public readonly record struct MasterJobIsNightCallback(bool IsNight, int NightCount, bool ActiveActions) : IMasterJobCallback;

/// <summary>Asks for the day's number, which is that of the night before it.</summary>
public readonly record struct MasterJobDayDetail : IMasterJobArgs<MasterJobDayDetailCallback>;
public readonly record struct MasterJobDayDetailCallback(int DayCount, bool ActionActivation, bool IsNight) : IMasterJobCallback;
