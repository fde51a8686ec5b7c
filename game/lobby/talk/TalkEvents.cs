namespace Tarnwick.Lobby;

public sealed record GlobalCommunicationLoggedInEvent : IMasterWorkerArgs;
public sealed record GlobalCommunicationLoggedOutEvent : IMasterWorkerArgs;

/// <summary>Somebody wrote to the channel; the id is his unique id.</summary>
public sealed record GlobalCommunicationMessageReceivedEvent(string UniqId, string Name, string Message, bool IsMe, DateTime Time) : IMasterWorkerArgs;

/// <summary>Somebody came, or leaves and is still counted.</summary>
public sealed record GlobalCommunicationParticipantChangedEvent(string ChannelName, int Count) : IMasterWorkerArgs;

/// <summary>Somebody, named by his unique id, begins to speak or has stopped.</summary>
public sealed record GlobalCommunicationAudioReceivedEvent(string Name, bool SpeechDetected) : IMasterWorkerArgs;
