namespace Tarnwick.Match.Server;

/// <summary>Asks for the number of the day; the first one is 0.</summary>
public readonly record struct MasterJobGetDayNumber : IMasterJobArgs<MasterJobGetDayNumberCallback>;
public readonly record struct MasterJobGetDayNumberCallback(int DayNumber) : IMasterJobCallback;
