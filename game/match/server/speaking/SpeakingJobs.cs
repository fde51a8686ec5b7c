/*
 * Pairs each request about speaking with the answer its handler gives: switching communication for
 * a set of players, and setting or reading who may speak next.
 */
namespace Tarnwick.Match.Server;

public readonly record struct MasterJobActiveCommunicationAction(Player[] Players, bool CommunicationActivation)
    : IMasterJobArgs<MasterJobActiveCommunicationActionCallback>;
/// <summary>
/// Carries no data; getting it back only shows that the job was answered.
/// </summary>
public readonly record struct MasterJobActiveCommunicationActionCallback : IMasterJobCallback;

/// <summary>Names who may speak right after the current speaker, or nobody.</summary>
public readonly record struct MasterJobSetSpeakingChallengePlayer(string? ControllerId)
    : IMasterJobArgs<MasterJobSetSpeakingChallengePlayerCallback>;
public readonly record struct MasterJobSetSpeakingChallengePlayerCallback : IMasterJobCallback;

public readonly record struct MasterJobGetSpeakChallenger : IMasterJobArgs<MasterJobGetSpeakChallengerCallback>;
/// <summary>
/// Player may be null, so askers must allow for there being no challenger.
/// </summary>
public readonly record struct MasterJobGetSpeakChallengerCallback(Player? Player) : IMasterJobCallback;
