namespace Tarnwick.Match.Systems;

/// <summary>A player has fired a gun by day. The answer comes before its consequences.</summary>
public readonly record struct MasterJobGunShotEventOccurs(
    int ExecutorEntityId, string ExecutorControllerId, int TargetEntityId, string TargetControllerId, bool RealAmo) : IMasterJobArgs;

/// <summary>The Mafia may have negotiated. The answer comes after everybody was told and the Mafia's choices were withdrawn.</summary>
public readonly record struct MasterJobNegotiateEventOccurs : IMasterJobArgs;
