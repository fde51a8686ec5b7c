namespace Tarnwick.Lobby;

/// <summary>Asks in which band a number of behaviour points lies.</summary>
public readonly record struct MasterJobGetBpRangeData(int BP) : IMasterJobArgs<MasterJobGetBpRangeDataCallback>;
public readonly record struct MasterJobGetBpRangeDataCallback(BPRangeData? Data) : IMasterJobCallback;

/// <summary>A band of behaviour points, from its least on up to but without its most.</summary>
public sealed record BPRangeData(int min, int max, string icon, Colour color);
