namespace Tarnwick.Backend;

public readonly record struct VellGetCustomDataJob(string Key) : IMasterJobArgs<VellGetCustomDataJobCallback>;
public readonly record struct VellGetCustomDataJobCallback(string? Value) : IMasterJobCallback;

public readonly record struct VellSetCustomDataJob(string Key, string Value) : IMasterJobArgs<VellSetCustomDataJobCallback>;
public readonly record struct VellSetCustomDataJobCallback(bool Success, VellErrorCode ErrorCode, string Key, string Value) : IMasterJobCallback;
