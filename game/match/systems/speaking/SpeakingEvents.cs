namespace Tarnwick.Match.Systems;

/// <summary>Locks or unlocks the speaker's button to end his turn.</summary>
public sealed record ActiveSpeakingHudsEvent(string ControllerId, bool NextButton) : IMasterWorkerArgs;

/// <summary>Seconds until the speaker may end his turn.</summary>
public sealed record SpeakingHudsTimersChangedEvent(string ControllerId, float Timer, float Cooldown) : IMasterWorkerArgs;

/// <summary>Allows or forbids these players to talk freely. On a phone it is about its own player, and the list is empty.</summary>
public sealed record CommunicationActionActivationEvent(Player[] Players, bool CommunicationActionActivation) : IMasterWorkerArgs;
