namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobGetInGameData(string Key) : IMasterJobArgs<MasterJobGetInGameDataCallback>;
public readonly record struct MasterJobGetInGameDataCallback(DynamicVariable? Value) : IMasterJobCallback;

public readonly record struct MasterJobAddInGameData(string Key, DynamicVariable Value) : IMasterJobArgs;
