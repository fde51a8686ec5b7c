namespace Tarnwick.Match.Systems;

/// <summary>Somebody has fired a gun by day. It answers before anything has come of it.</summary>
public readonly record struct MasterJobGunShotEventOccurs(
    int ExecutorEntityId, string ExecutorControllerId, int TargetEntityId, string TargetControllerId, bool RealAmo) : IMasterJobArgs;

/// <summary>The Mafia may have negotiated. It answers when everybody has heard of it and what the Mafia had chosen is withdrawn.</summary>
public readonly record struct MasterJobNegotiateEventOccurs : IMasterJobArgs;
