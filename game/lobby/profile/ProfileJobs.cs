namespace Tarnwick.Lobby;

/// <summary>The player's name was shown for the first time, or has changed.</summary>
/// <param name="WarningLights">-1 if only the name has changed.</param>
public sealed record ProfileChangedEvent(string DisplayName, string UniqId, int WarningLights) : IMasterWorkerArgs;

/// <summary>Loads the profile again, without waiting.</summary>
public readonly record struct MasterJobSyncProfile : IMasterJobArgs;

/// <summary>Asks for the colour and icon of a number of behaviour points.</summary>
public readonly record struct MasterJobGetBpRangeData(int BP) : IMasterJobArgs<MasterJobGetBpRangeDataCallback>;
public readonly record struct MasterJobGetBpRangeDataCallback(BPRangeData? Data) : IMasterJobCallback;

/// <summary>A range of behaviour points, from its minimum up to the next range.</summary>
public sealed record BPRangeData(int min, int max, string icon, Colour color);

/// <summary>Asks for the name and picture of a level of a medal.</summary>
public readonly record struct MasterJobGetMedalHud(int MedalId, int Level) : IMasterJobArgs<MasterJobGetMedalHudCallback>;
public readonly record struct MasterJobGetMedalHudCallback(string MedalName, Picture? Medal) : IMasterJobCallback;

/// <summary>Asks for the medal that goes with a score; -1 when none does.</summary>
public readonly record struct MasterJobGetMedalHudByScore(int Score) : IMasterJobArgs<MasterJobGetMedalHudByScoreCallback>;
public readonly record struct MasterJobGetMedalHudByScoreCallback(string MedalName, int Medal, int MedalLevel, Picture? Icon) : IMasterJobCallback;
