namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobGetInGameData(string Key) : IMasterJobArgs<MasterJobGetInGameDataCallback>;
public readonly record struct MasterJobGetInGameDataCallback(DynamicVariable? Value) : IMasterJobCallback;

/// <summary>Sends all of the match's data to one player.</summary>
public readonly record struct MasterJobInGameDataSyncForPlayer(string UniqueId) : IMasterJobArgs;

public readonly record struct MasterJobAddInGameData(string Key, DynamicVariable Value) : IMasterJobArgs;
