namespace Tarnwick.Lobby;

public enum CompleteProfileStep { PhoneNumber, Age }

/// <summary>Opens what the player still has to tell of himself.</summary>
public readonly record struct MasterJobShowCompleteProfile(CompleteProfileStep Step) : IMasterJobArgs;

public readonly record struct MasterJobGetPublicIp : IMasterJobArgs<MasterJobGetPublicIpCallback>;
public readonly record struct MasterJobGetPublicIpCallback(string PublicIp) : IMasterJobCallback;
