namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobActiveCommunicationAction(Player[] Players, bool CommunicationActivation)
    : IMasterJobArgs;

/// <summary>Sets who may speak right after the current speaker; null for nobody.</summary>
public readonly record struct MasterJobSetSpeakingChallengePlayer(string? ControllerId)
    : IMasterJobArgs;

public readonly record struct MasterJobGetSpeakChallenger : IMasterJobArgs<MasterJobGetSpeakChallengerCallback>;
public readonly record struct MasterJobGetSpeakChallengerCallback(Player? Player) : IMasterJobCallback;
