namespace Tarnwick.Lobby;

public readonly record struct MasterJobGetPublicIp : IMasterJobArgs<MasterJobGetPublicIpCallback>;
public readonly record struct MasterJobGetPublicIpCallback(string PublicIp) : IMasterJobCallback;
