namespace Tarnwick.Match.Systems;

/// <summary>The speaker's button that hands his turn on is unlocked, or locked.</summary>
public sealed record ActiveSpeakingHudsEvent(string ControllerId, bool NextButton) : IMasterWorkerArgs;

/// <summary>Seconds until the speaker may hand his turn on.</summary>
public sealed record SpeakingHudsTimersChangedEvent(string ControllerId, float Timer, float Cooldown) : IMasterWorkerArgs;

/// <summary>These players may talk freely, or no longer; on a phone it is about its own player, and the list is empty.</summary>
public sealed record CommunicationActionActivationEvent(Player[] Players, bool CommunicationActionActivation) : IMasterWorkerArgs;
