namespace Tarnwick.Lobby;

public sealed record GlobalCommunicationLoggedInEvent : IMasterWorkerArgs;
public sealed record GlobalCommunicationLoggedOutEvent : IMasterWorkerArgs;

/// <summary>A message in the channel, with the writer's unique id.</summary>
public sealed record GlobalCommunicationMessageReceivedEvent(string UniqId, string Name, string Message, bool IsMe, DateTime Time) : IMasterWorkerArgs;

/// <summary>A participant has joined or is leaving; in both cases the count includes him.</summary>
public sealed record GlobalCommunicationParticipantChangedEvent(string ChannelName, int Count) : IOptionalEvent;

/// <summary>A participant, named by his unique id, begins or stops to speak.</summary>
public sealed record GlobalCommunicationAudioReceivedEvent(string Name, bool SpeechDetected) : IMasterWorkerArgs;
